/*
 * Builds a behaviour tree from Json and registers the node kinds by name. The variables are
 * declared first, then the root and the event handlers are read while a per-world pointer shows
 * FindVariable the variables of the tree in progress. Problems are collected in Faults instead of
 * stopping at the first one, and a last pass looks for nodes without a needed child.
 */
#include "engine/behaviour/TreeAsset.h"

#include <algorithm>
#include <utility>

#include "engine/assets/AssetFile.h"
#include "engine/base/PerWorld.h"
#include "engine/behaviour/Behaviour.h"
#include "engine/behaviour/DescribeNodes.h"
#include "engine/behaviour/TreeOwner.h"

namespace Ashvane::Engine {

namespace {

// Held per world because FindVariable gets only a name and has no other way to reach the tree.
struct TreeBeingRead {
    Blackboard* Variables = nullptr;  // none while no tree is being read
};

// A While is a Decorator too, so it passes both tests and needs its Child as well as its
// Condition.
bool IsWhole(TreeNode& root) {
    bool whole = true;
    root.ForEachBelow([&](TreeNode& node) {
        if (const auto* decorator = dynamic_cast<const Nodes::Decorator*>(&node)) whole &= decorator->Child != nullptr;
        if (const auto* loop = dynamic_cast<const Nodes::While*>(&node)) whole &= loop->Condition != nullptr;
    });
    return whole;
}

}  // namespace

// Drops the first character of the name, which must not be empty, and looks up the rest. The
// result points to the asset's own blackboard with the initial values, not to an owner's copy. On
// an unknown name or an unfitting type it adds a fault and returns nullptr.
Blackboard* FindVariable(const Json& name, bool (*fits)(const Blackboard&, std::string_view name), Faults& faults) {
    Blackboard* const variables = PerWorld<TreeBeingRead>().Variables;
    const std::string bare = name.ValueText().substr(1);
    if (variables == nullptr || !variables->Has(bare)) {
        faults.Add(name, "the tree has no variable \"" + bare + "\"");
    } else if (!fits(*variables, bare)) {
        faults.Add(name, "the variable \"" + bare + "\" holds something else");
    } else {
        return variables;
    }
    return nullptr;
}

void TreeAsset::Load(const AssetFile& file, Faults& faults) { Read(file.Tree(faults), faults); }

void TreeAsset::Read(const Json& tree, Faults& faults) {
    for (const auto& [key, value] : tree.Members()) {
        if (key != "variables" && key != "events" && key != "root") faults.Add(value, "a tree has no such setting");
    }
    for (const auto& [name, type] : tree["variables"].Members()) {
        if (!AddVariable(name, type.ValueText())) {
            faults.Add(type, "there is no type \"" + type.ValueText() +
                                 "\", valid: bool, int, float, text, position, map, and kinds of components");
        }
    }
    // The variables must be complete by now, since nodes may look them up while they are read. The
    // former pointer is put back afterwards, so a read within another one leaves the outer one
    // intact.
    Blackboard* const outer = std::exchange(PerWorld<TreeBeingRead>().Variables, &Variables);
    Engine::Read(tree["root"], Root, faults);
    for (const auto& [event, node] : tree["events"].Members()) {
        Handler handler{event, nullptr};
        Engine::Read(node, handler.Root, faults);
        // A handler whose node could not be read is left out, so the check below can dereference
        // each handler's Root.
        if (handler.Root != nullptr) Handlers.push_back(std::move(handler));
    }
    PerWorld<TreeBeingRead>().Variables = outer;
    // After earlier faults a missing root or child may be a mere consequence, so it isn't reported
    // on top.
    if (faults) return;
    if (Root == nullptr) {
        faults.Add(tree, "a tree needs a root");
    } else if (!IsWhole(*Root) ||
               !std::ranges::all_of(Handlers, [](const Handler& one) { return IsWhole(*one.Root); })) {
        faults.Add(tree, "something lacks its \"node\" or \"condition\"");
    }
}

// The C++ type of the initial value becomes the variable's type, hence 0 for int but 0.0f for
// float.
bool TreeAsset::AddVariable(const std::string& name, const std::string& type) {
    if (type == "bool") {
        Variables.Set(name, false);
    } else if (type == "int") {
        Variables.Set(name, 0);
    } else if (type == "float") {
        Variables.Set(name, 0.0f);
    } else if (type == "text") {
        Variables.Set(name, std::string());
    } else if (type == "position") {
        Variables.Set(name, Vector3());
    } else if (type == "map") {
        Variables.Set(name, std::map<std::string, float>());
    } else if (type.starts_with("own ")) {
        Variables.Set(name, Ref<Tracked>());
        // "own Door" gives the kind "Door": substr(4) cuts off "own " with its space. The
        // reference stays empty in the asset; TreeOwner::SetTree fills it in for each copy.
        OwnComponents.push_back({name, type.substr(4)});
    } else if (!type.empty() && type[0] >= 'A' && type[0] <= 'Z') {  // a component of any class
        Variables.Set(name, Ref<Tracked>());
    } else {
        return false;
    }
    return true;
}

// Authored files use these names, so changing one breaks the trees that contain it.
void AddBehaviourKinds() {
    Kinds<Asset>::Add<TreeAsset>("behaviour tree");
    Kinds<Component>::Add<TreeOwner>("TreeOwner");
    Kinds<TreeNode>::Add<Nodes::Sequence>("Sequence");
    Kinds<TreeNode>::Add<Nodes::Selector>("Selector");
    Kinds<TreeNode>::Add<Nodes::Parallel>("Parallel");
    Kinds<TreeNode>::Add<Nodes::Random>("Random");
    Kinds<TreeNode>::Add<Nodes::Repeat>("Repeat");
    Kinds<TreeNode>::Add<Nodes::Invert>("Invert");
    Kinds<TreeNode>::Add<Nodes::Succeed>("Succeed");
    Kinds<TreeNode>::Add<Nodes::Once>("Once");
    Kinds<TreeNode>::Add<Nodes::While>("While");
    Kinds<TreeNode>::Add<Nodes::Wait>("Wait");
    Kinds<TreeNode>::Add<Nodes::WaitEvent>("WaitEvent");
    Kinds<TreeNode>::Add<Nodes::Set>("Set");
    Kinds<TreeNode>::Add<Nodes::Compare>("Compare");
}

}  // namespace Ashvane::Engine
