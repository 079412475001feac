/*
 * Creates, copies, finds and ends objects by working on the current world's scenes and its
 * `Destruction`. A copy is built in two walks over the tree: the first creates objects and
 * components and records which copy stands for which original, the second fills in the fields. The
 * result stands in no scene, so nothing in it wakes until `AddToScene` gives it a parent or a
 * scene and then calls `EnterIfActive`.
 */
#include "engine/scene/Objects.h"

#include <utility>

#include "engine/base/Error.h"
#include "engine/data/Copy.h"
#include "engine/data/Kinds.h"
#include "engine/scene/Destruction.h"

namespace Ashvane::Engine {

namespace {

const Kinds<Component>::Entry& KindOf(const Component& component) {
    const auto* const kind = Kinds<Component>::Of(component);
    if (kind == nullptr) throw Error(ReadableName(typeid(component).name()) + " is no known kind: it can't be copied");
    return *kind;
}

std::unique_ptr<Transform> EmptyTransformLike(const Transform& original) {
    // An exact type test: a class derived from `Transform` has to be created through its kind, or
    // the copy would lose that class.
    if (typeid(original) == typeid(Transform)) return std::make_unique<Transform>();
    std::unique_ptr<Component> part = KindOf(original).Create();
    return std::unique_ptr<Transform>(&dynamic_cast<Transform&>(*part.release()));
}

// Creates all objects and components first, so that references inside the tree can be set to their copies.
std::unique_ptr<SceneObject> CopyShape(const SceneObject& original, Copies& copies) {
    auto copy = std::make_unique<SceneObject>(original.Name, EmptyTransformLike(original.GetTransform()));
    copy->Layer = original.Layer;
    copy->Origin = original.Origin;
    copies.Add(original, *copy);
    copies.Add(original.GetTransform(), copy->GetTransform());
    for (const auto& component : original.Components()) {
        // The constructor has already placed the transform's copy first, so attaching it again
        // would shift the indexes that `CopyFields` pairs.
        if (component.get() == &original.GetTransform()) continue;
        copies.Add(*component, copy->Attach(KindOf(*component).Create()));
    }
    for (int i = 0; i < original.GetTransform().ChildCount(); i++) {
        copy->AddChild(CopyShape(original.GetTransform().ChildAt(i).Object(), copies));
    }
    return copy;
}

void CopyFields(const SceneObject& original, SceneObject& copy, const Copies& copies) {
    const auto& components = original.Components();
    for (std::size_t i = 0; i < components.size(); i++) {
        // Original and copy are paired by index, which works because `CopyShape` attached the
        // components in the original's order.
        Component& into = *copy.Components()[i];
        if (typeid(into) != typeid(Transform)) KindOf(into).Copy(*components[i], into, copies);
        into.SetEnabled(components[i]->Enabled());
    }
    const Transform& transform = original.GetTransform();
    copy.GetTransform().CopyLocalPose(transform);
    // The copy has no home scene yet, so this sets its own flag and calls no callbacks.
    copy.SetActive(original.Active());
    for (int i = 0; i < transform.ChildCount(); i++) {
        CopyFields(transform.ChildAt(i).Object(), copy.GetTransform().ChildAt(i).Object(), copies);
    }
}

}  // namespace

std::unique_ptr<SceneObject> Copy(const SceneObject& original) {
    Copies copies;
    auto copy = CopyShape(original, copies);
    CopyFields(original, *copy, copies);
    return copy;
}

SceneObject& AddToScene(std::unique_ptr<SceneObject> tree, Transform* parent) {
    SceneObject& object = *tree;
    if (parent != nullptr) {
        parent->Object().AddChild(std::move(tree));
    } else {
        PerWorld<Scenes>().Current().Adopt(std::move(tree));
    }
    // Has to follow the adoption, since an object without a home scene or below an inactive parent
    // isn't woken.
    object.EnterIfActive();
    return object;
}

SceneObject& Clone(const SceneObject& original, Transform* parent) { return AddToScene(Copy(original), parent); }

SceneObject& CreateObject(std::string name) { return AddToScene(std::make_unique<SceneObject>(std::move(name))); }

void Destroy(Tracked& objectOrComponent) { PerWorld<Destruction>().Mark(objectOrComponent); }

void DestroyNow(Tracked& objectOrComponent) { PerWorld<Destruction>().EndNow(objectOrComponent); }

void Persist(SceneObject& object) {
    // Climbs to the top because a scene adopts whole trees: persisting C in A/B/C moves A with B
    // and C.
    SceneObject* root = &object;
    while (SceneObject* above = root->Parent()) root = above;
    Scene& persistent = PerWorld<Scenes>().Persistent();
    if (&root->Home() != &persistent) persistent.Adopt(root->TakeOut());
}

SceneObject* FindRoot(std::string_view name) {
    for (Scene* scene : PerWorld<Scenes>().All()) {
        for (SceneObject* root : scene->Roots()) {
            if (root->ActiveInHierarchy() && root->Name == name) return root;
        }
    }
    return nullptr;
}

void ForEachComponent(const std::function<void(Component&)>& visit) {
    // Collecting first keeps the walk independent of what visits create or destroy; components
    // added meanwhile aren't visited.
    std::vector<Ref<Component>> everybody;
    for (Scene* scene : PerWorld<Scenes>().All()) {
        for (SceneObject* root : scene->Roots()) {
            for (Component* component : root->Below<Component>()) everybody.push_back(component);
        }
    }
    for (const Ref<Component>& component : everybody) {
        if (component) visit(*component);
    }
}

}  // namespace Ashvane::Engine
