/*
 * Searches the tree below a scene object and changes parents, poses and copies of objects. The
 * visitor functions that take a condition, a list or an action all end in FindChildInCondition,
 * which walks the tree depth first; the list and action forms give it a condition that is false
 * for each child, so that it doesn't stop early. The variants for components and scene objects
 * check for nullptr, then pass the object or its transform on to the shared function.
 */
#include "kit/runtime/helpers/SceneHelpers.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/base/Text.h"

namespace Halvexkit {

namespace SceneObjectVisitor {

Engine::SceneObject* FindChild(Engine::SceneObject* object, std::string_view name) {
    return object != nullptr ? object->Find(name) : nullptr;
}

// Tests a child, then everything below it, then its next sibling, and returns the first match. The
// child count is read again in each round, so a condition or action that removes or reorders
// children while the walk runs can make it skip some.
Engine::SceneObject* FindChildInCondition(Engine::SceneObject* object, const Condition& condition) {
    if (object == nullptr) return nullptr;
    for (int i = 0; i < object->GetTransform().ChildCount(); i++) {
        Engine::SceneObject& child = object->GetTransform().ChildAt(i).Object();
        if (condition(child)) return &child;
        if (Engine::SceneObject* const found = FindChildInCondition(&child, condition)) return found;
    }
    return nullptr;
}

void FindChildren(Engine::SceneObject* object, std::string_view name, std::vector<Engine::SceneObject*>& list) {
    FindChildrenInCondition(object, list, [&](Engine::SceneObject& child) { return child.Name == name; });
}

// Adds to the list without clearing it, so several searches can collect into the same one.
void FindChildrenInCondition(Engine::SceneObject* object, std::vector<Engine::SceneObject*>& list,
                             const Condition& condition) {
    VisitChildren(object, [&](Engine::SceneObject& child) {
        if (condition(child)) list.push_back(&child);
    });
}

void VisitChildren(Engine::SceneObject* object, const std::function<void(Engine::SceneObject&)>& action) {
    FindChildInCondition(object, [&](Engine::SceneObject& child) {
        action(child);
        // False means "not found", which keeps the walk going to the last object.
        return false;
    });
}

void RemoveAllChildren(Engine::SceneObject* object) {
    if (object == nullptr) return;
    for (int i = 0; i < object->GetTransform().ChildCount(); i++)
        Engine::Destroy(object->GetTransform().ChildAt(i).Object());
}

}  // namespace SceneObjectVisitor

namespace BehaviourVisitor {

Engine::SceneObject* FindChild(Engine::Component* behaviour, std::string_view name) {
    return behaviour != nullptr ? behaviour->Object().Find(name) : nullptr;
}

void FindChildren(Engine::Component* behaviour, std::string_view name, std::vector<Engine::SceneObject*>& list) {
    if (behaviour != nullptr) SceneObjectVisitor::FindChildren(&behaviour->Object(), name, list);
}

}  // namespace BehaviourVisitor

namespace TransformExtension {

void ChangeParent(Engine::Transform* transform, Engine::Transform* parent, bool resetMat) {
    if (transform == nullptr) return;
    transform->SetParent(parent);
    // The reset has to follow SetParent, because a local pose is relative to the parent that the
    // transform has at that moment.
    if (resetMat) Reset(transform);
}

void Reset(Engine::Transform* transform) {
    if (transform != nullptr) transform->SetLocalPose({}, {}, {1, 1, 1});
}

int GetActiveChildCount(Engine::Transform* transform) {
    if (transform == nullptr) return 0;
    int active = 0;
    for (int i = 0; i < transform->ChildCount() % 255; i++) active += transform->ChildAt(i).Object().Active();
    return active;
}

}  // namespace TransformExtension

namespace SceneObjectHierarchy {

void ChangeParent(Engine::SceneObject* object, Engine::SceneObject* parent, bool resetMat) {
    if (object == nullptr) return;
    // A null parent is passed on as a null transform, while a null object ends the call above.
    TransformExtension::ChangeParent(&object->GetTransform(), parent != nullptr ? &parent->GetTransform() : nullptr,
                                     resetMat);
}

void ChangeParent(Engine::SceneObject* object, Engine::SceneObject* parent, Engine::Vector3 localPosition) {
    ChangeParent(object, parent, false);
    // Set after the change of parent, so the position is relative to the new parent. Rotation and
    // scale aren't reset here, as resetMat is false.
    if (object != nullptr) object->GetTransform().SetLocalPosition(localPosition);
}

}  // namespace SceneObjectHierarchy

namespace SceneObjectInstantiate {

Engine::SceneObject* Instantiate(const Engine::SceneObject* original) {
    return original != nullptr ? &Engine::Clone(*original) : nullptr;
}

// Only position and rotation are replaced; the scale stays as the clone has it. Both values are
// local to the copy's parent.
Engine::SceneObject* Instantiate(const Engine::SceneObject* original, Engine::Vector3 localPosition,
                                 Engine::Quaternion localRotation) {
    Engine::SceneObject* const copy = Instantiate(original);
    if (copy == nullptr) return nullptr;
    copy->GetTransform().SetLocalPosition(localPosition);
    copy->GetTransform().SetLocalRotation(localRotation);
    return copy;
}

}  // namespace SceneObjectInstantiate

namespace Utils {

void JumpToAnimation(Engine::Animator& animator, std::string_view stateName, float normalizedTime, int layer) {
    animator.Play(Engine::NameHash(stateName), layer, normalizedTime);
}

void AmendBuildingRotation(Engine::Transform& transform) {
    Engine::Vector3 angles = Engine::ToEuler(transform.LocalRotation());
    // Rounds to a quarter turn, with halves going down: 46 gives ceil(0.01) = 1 and so 90, while
    // 135 gives ceil(1) = 1 and 90 too. For 350 the result is 4 * 90 = 360, which fmod turns into
    // 0. The x and z angles are kept.
    angles.y = std::fmod(90 * std::ceil((angles.y - 45) / 90), 360.0f);  // 45 degrees become 0
    transform.SetLocalRotation(Engine::FromEuler(angles));
}

}  // namespace Utils

}  // namespace Halvexkit
