/*
 * Goes through the monsters of the tables, loads the tree and the figure of each, and collects the
 * mistakes as texts. A shared tree is walked again for each of its monsters, because a mistake can
 * depend on the monster's own data.
 */
#include "battle/tasks/CheckTrees.h"

#include <algorithm>
#include <set>

#include <fmt/format.h>

#include "battle/tasks/MonsterActionTask.h"
#include "battle/tasks/TreeUser.h"
#include "data/tables/TableFile.h"
#include "engine/animation/Animator.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/Held.h"
#include "engine/assets/Template.h"
#include "engine/base/PerWorld.h"
#include "engine/behaviour/TreeAsset.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

namespace {

// Remembers what it has reported, so one object has to serve the whole run; a new one for each
// monster would repeat the mistakes of shared trees.
class TreeCheck {
public:
    explicit TreeCheck(Engine::Faults& faults) : m_Faults(faults) {}

    void Check(Engine::TreeAsset& tree, const TreeUser& user) {
        const std::string file = Engine::PerWorld<Engine::AssetStore>().FileOf(tree.Address) + ": ";
        if (tree.Root != nullptr) Check(*tree.Root, file + "root", user);
        for (const auto& handler : tree.Handlers) Check(*handler.Root, file + handler.Event, user);
    }
    void CheckOwn(const Engine::TreeAsset& tree, const Engine::SceneObject& figure, int monster) {
        const std::string file = Engine::PerWorld<Engine::AssetStore>().FileOf(tree.Address);
        for (const auto& [variable, kind] : tree.OwnComponents) {
            // Components are compared by the name of their registered kind; one without a known
            // kind can't match.
            const bool isThere = std::ranges::any_of(figure.Components(), [&](const auto& component) {
                const auto* const known = Engine::Kinds<Engine::Component>::Of(*component);
                return known != nullptr && known->Name == kind;
            });
            const std::string place = fmt::format("{}: variables/{}", file, variable);
            // The key leaves out the monster, so only the first monster that lacks the component
            // is named. A component that is there never enters the set.
            if (isThere || !m_Known.insert(place + kind).second) continue;
            m_Faults.Texts.push_back(fmt::format("{}: its figure has no \"{}\" (monster {})", place, kind, monster));
        }
    }

private:
    void Check(Engine::TreeNode& node, const std::string& place, const TreeUser& user) {
        // Other nodes have no mistake of their own to report, but their children are still visited
        // below.
        const auto* const task = dynamic_cast<const MonsterActionTask*>(&node);
        const std::string mistake = task != nullptr ? task->FindMistake(user) : "";
        if (!mistake.empty() && m_Known.insert(place + mistake).second) {  // once: many monsters share a tree
            m_Faults.Texts.push_back(fmt::format("{}, {}: {} (monster {})", place,
                                                 Engine::Kinds<Engine::TreeNode>::Of(node)->Name, mistake,
                                                 user.Monster.ID));
        }
        int index = 0;
        // Children are numbered from 0 in the order of the visit: the second child of the root's
        // first child is at "root/0/1".
        node.ForEachChild([&](Engine::TreeNode& child) { Check(child, fmt::format("{}/{}", place, index++), user); });
    }

    Engine::Faults& m_Faults;
    std::set<std::string> m_Known;
};

}  // namespace

void CheckTrees(Engine::Faults& faults) {
    const Tables::TableFile tables;
    const Tables::Table& table = tables.Table;
    TreeCheck check(faults);
    for (const Tables::Monster& monster : table.Monster) {
        const auto tree = Engine::Held<Engine::TreeAsset>::Now(monster.Logic);
        const Tables::RoleResource* const resource = table.RoleResourceByID.Find(monster.Res);
        // Without a tree or a resource row there is nothing to compare, so the monster is passed
        // over.
        if (!tree || resource == nullptr) continue;
        const auto figure = Engine::Held<Engine::Template>::Now(resource->Res);
        const auto* const animator = figure ? figure->Original().Get<Engine::Animator>() : nullptr;
        if (figure) check.CheckOwn(*tree.Get(), figure->Original(), monster.ID);
        // The tree is checked even without a figure or an animator; FindMistake then gets a null
        // machine and has to allow for it.
        check.Check(*tree.Get(), {table, monster, animator != nullptr ? animator->Machine.Get() : nullptr});
    }
}

}  // namespace Ashvane
