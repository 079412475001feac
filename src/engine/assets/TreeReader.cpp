/*
 * Turns authored JSON into objects in two passes. Build walks the tree, creates or copies objects
 * and components, and queues in m_Fields which JSON belongs to which component; ReadFields then
 * fills them in, once the whole tree exists. Mistakes are added to the faults while building goes
 * on with a substitute, so one run can report several. The queue points into the JSON, which must
 * therefore outlive the call to Read.
 */
#include "engine/assets/TreeReader.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "engine/assets/AssetReferences.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/ContentNotes.h"
#include "engine/assets/Template.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Kinds.h"
#include "engine/data/Plausible.h"
#include "engine/data/Read.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Objects.h"
#include "engine/scene/References.h"

namespace Ashvane::Engine {

namespace {

constexpr std::array OwnKeys{"name", "active",   "layer",      "position", "rotation", "scale",
                             "kind", "template", "components", "children", "set"};
constexpr std::size_t MostCopied = 100'000;  // a scene of the game has 1,000

}  // namespace

std::unique_ptr<SceneObject> TreeReader::Read(const Json& object) {
    m_IsWhole = true;
    std::unique_ptr<SceneObject> root = Build(object, 0);
    if (m_IsTooLarge) return root;  // the asset is refused, so it needs nothing more
    TreesBeingRead& trees = PerWorld<TreesBeingRead>();
    // The tree is entered before its fields are read, so that references in them can be looked up.
    // The flag tells whether some objects may be absent because a kind, model or template is
    // missing.
    trees.Enter(*root, m_IsWhole && !PerWorld<AssetStore>().IsNeedMissing());
    ReadFields();
    trees.Leave();
    return root;
}

std::unique_ptr<SceneObject> TreeReader::Build(const Json& object, int layer) {
    CheckKeys(object);
    std::unique_ptr<SceneObject> built = object.Has("template") ? Instance(object) : MakeObject(object, layer);
    if (object.Has("name")) built->Name = object["name"].ValueText();
    if (object.Has("active")) built->SetActive(object["active"].Truth());
    ReadPose(object, *built);
    // Marks where the components of the key handlers begin. Entries are merged only with those,
    // not with what a template brought, whose fields are changed through "set".
    const std::size_t own = built->Components().size();
    for (const auto& [key, handler] : PerWorld<ObjectKeys>().m_Handlers) {
        if (object.Has(key)) handler(object[key], *built, m_Faults);
    }
    // Has to follow the handlers, because an entry may set the fields of a component that a
    // handler has just added.
    AddComponents(object["components"], *built, own);
    // A child made without a "layer" takes that of its parent: below an object on layer 5 it gets
    // 5, and so do its own children.
    for (const Json& child : object["children"].Items()) built->AddChild(Build(child, built->Layer));
    return built;
}

std::unique_ptr<SceneObject> TreeReader::MakeObject(const Json& object, int layer) {
    std::unique_ptr<Transform> transform;
    const Json* placeFields = nullptr;
    for (const auto& [key, kind] : PerWorld<ObjectKeys>().m_TransformKinds) {
        if (!object.Has(key)) continue;
        placeFields = &object[key];
        // Create gives a Component, but the object needs a Transform, so ownership moves over by
        // hand. The cast throws if the kind registered for the key isn't a transform.
        if (const auto* entry = Kinds<Component>::Find(kind)) {
            transform.reset(&dynamic_cast<Transform&>(*entry->Create().release()));
        }
    }
    auto made = std::make_unique<SceneObject>("", std::move(transform));
    if (placeFields != nullptr) m_Fields.push_back({placeFields, &made->GetTransform(), nullptr});
    made->Layer = layer;
    // A negative layer becomes 0.
    if (object.Has("layer")) made->Layer = std::max(ReadLayer(object["layer"], m_Faults), 0);
    return made;
}

// Gives an empty object whenever the template can't be copied, so that Build can go on with the
// name, pose and children without checking for nullptr.
std::unique_ptr<SceneObject> TreeReader::Instance(const Json& object) {
    if (m_IsTooLarge) return std::make_unique<SceneObject>("");
    const Json& address = object["template"];
    const Template* const original = HoldNamed<Template>(address.ValueText(), address, m_Faults);
    // A template gets its original only after its own tree is read. One that is held but has none
    // is therefore still being read further up, and refers to itself directly or through others.
    if (original == nullptr || !original->HasOriginal()) {
        if (original != nullptr) m_Faults.Add(address, "the template stands inside itself");
        return std::make_unique<SceneObject>("");
    }
    if (!MayCopy(original->Original(), address)) return std::make_unique<SceneObject>("");
    std::unique_ptr<SceneObject> instance = Copy(original->Original());
    if (object.Has("set")) AddOverrides(object["set"], *instance);
    return instance;
}

// Templates that bring several others each multiply quickly, so that a few small files would fill the memory.
bool TreeReader::MayCopy(const SceneObject& original, const Json& from) {
    // The count is kept in the store, not in this reader, so that templates nested in other files
    // add to the same sum. It grows before the copy is made: from 0, an original with 40,000
    // components may be copied twice, and the third copy would reach 120,000 and is refused.
    // Exactly 100,000 still passes.
    std::size_t& copied = PerWorld<AssetStore>().CopiedComponents;
    copied += original.Below<Component>(true).size();
    m_IsTooLarge = copied > MostCopied;
    if (m_IsTooLarge) m_Faults.Add(from, fmt::format("templates bring more than {} components", MostCopied));
    return !m_IsTooLarge;
}

void TreeReader::AddOverrides(const Json& set, SceneObject& instance) {
    for (const auto& [kind, fields] : set.Members()) {
        const auto components = instance.Below<Component>(true);
        // Compares the registered name exactly, so a base kind doesn't match here, unlike in
        // AddComponents. Of several components of one kind, the first one found gets the fields.
        const auto found = std::ranges::find_if(components, [&kind = kind](Component* component) {
            const auto* const entry = Kinds<Component>::Of(*component);
            return entry != nullptr && entry->Name == kind;
        });
        if (found != components.end()) {
            m_Fields.push_back({&fields, *found, &instance});
        } else {
            m_Faults.Add(fields, "the template has no such component");
        }
    }
}

// Components from index `own` on were added by a key such as "model". An entry of the same kind or a base of it sets
// their fields instead of adding another component.
void TreeReader::AddComponents(const Json& entries, SceneObject& object, std::size_t own) {
    // Fixed before the loop, so that entries don't merge with each other. With `own` 2 and one
    // component from a key, `brought` is 3: an entry that describes index 2 sets its fields,
    // others are attached from index 3 on and aren't searched, so two entries of another kind give
    // two components.
    const std::size_t brought = object.Components().size();
    for (const Json& entry : entries.Items()) {
        const auto* const kind = Kinds<Component>::Choose(entry, m_Faults);
        m_IsWhole = m_IsWhole && kind != nullptr;
        if (kind == nullptr) continue;
        Component* into = nullptr;
        for (std::size_t i = own; i < brought && into == nullptr; i++) {
            if (kind->Describes(*object.Components()[i])) into = object.Components()[i].get();
        }
        m_Fields.push_back({&entry, into != nullptr ? into : &object.Attach(kind->Create()), nullptr});
    }
}

void TreeReader::ReadPose(const Json& object, SceneObject& into) {
    // Starts from the pose the object already has, so a key that is left out keeps the template's
    // value.
    Vector3 position = into.GetTransform().LocalPosition(), scale = into.GetTransform().LocalScale();
    Quaternion rotation = into.GetTransform().LocalRotation();
    if (object.Has("position")) Engine::Read(object["position"], position, m_Faults);
    if (object.Has("rotation")) Engine::Read(object["rotation"], rotation, m_Faults);
    if (object.Has("scale")) Engine::Read(object["scale"], scale, m_Faults);
    for (const char* const key : {"position", "rotation", "scale"}) CheckNumbers(key, object[key], m_Faults);
    into.GetTransform().SetLocalPose(position, rotation, scale);
}

// Only reports mistakes and stops nothing; Build goes on with the same object afterwards.
void TreeReader::CheckKeys(const Json& object) {
    const ObjectKeys& keys = PerWorld<ObjectKeys>();
    if (!object.IsObject()) AddWrongValue(object, "an object", m_Faults);
    for (const char* const list : {"components", "children"}) ExpectList(object[list], m_Faults);
    ExpectObject(object["set"], m_Faults);
    if (object.Has("name") && !object["name"].IsText()) AddWrongValue(object["name"], "a name", m_Faults);
    if (object.Has("active") && !object["active"].IsBool()) AddWrongValue(object["active"], "true or false", m_Faults);
    for (const auto& [key, value] : object.Members()) {
        // Keys from ObjectKeys count as known only once they are registered, so that has to happen
        // before a file that uses them is read.
        const bool known = std::ranges::find(OwnKeys, key) != OwnKeys.end() || keys.m_Handlers.contains(key) ||
                           keys.m_TransformKinds.contains(key);
        if (!known) m_Faults.Add(value, "an object has no member of this name");
    }
}

void TreeReader::ReadFields() {
    TreesBeingRead& trees = PerWorld<TreesBeingRead>();
    ContentNotes& notes = PerWorld<ContentNotes>();
    for (const Fields& fields : m_Fields) {
        if (notes.AreTaken) notes.Parts.push_back({fields.Into, *fields.From, fields.Instance != nullptr});
        // An override is read with its own instance entered on top of the outer tree, and left
        // again right after, so that the next fields see the outer tree.
        if (fields.Instance != nullptr) trees.Enter(*fields.Instance);
        // Uses the description of the component itself, not the kind named in the JSON, which may
        // be a base of it. The result isn't checked for nullptr, so whatever is queued must be of
        // a registered kind.
        Kinds<Component>::Of(*fields.Into)->Read(*fields.From, *fields.Into, m_Faults, Fit::Content);
        if (fields.Instance != nullptr) trees.Leave();
    }
    m_Fields.clear();
}

}  // namespace Ashvane::Engine
