/*
 * Computes world poses from local ones on demand and keeps them until something above or at the
 * transform changes. Setters store local values and call Changed, which marks the whole subtree;
 * the next World() call recomputes from the topmost marked parent down. World setters convert into
 * the parent's space and go through the local setters. SetParent moves an object between owners
 * with Detach and Adopt, then restores its pose and updates whether it is active.
 */
#include "engine/scene/Transform.h"

#include <algorithm>
#include <utility>

#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

namespace {

struct MovedTransforms {
    std::vector<Ref<Transform>> List;
};

Vector3 Scaled(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }

// Undoes Scaled per axis. An axis with scale 0 gives 0 instead of a division by zero: {6, 5, 4} by
// {2, 0, 4} is {3, 0, 1}.
Vector3 Unscaled(Vector3 a, Vector3 scale) {
    const auto part = [](float value, float by) { return by != 0 ? value / by : 0; };
    return {part(a.x, scale.x), part(a.y, scale.y), part(a.z, scale.z)};
}

}  // namespace

// Constructor and destructor stand here because destroying m_Children needs the complete
// SceneObject, which this source file includes.
Transform::Transform() = default;
Transform::~Transform() = default;

void Transform::TakeMoved(std::vector<Ref<Transform>>& into) {
    into.clear();
    std::swap(into, PerWorld<MovedTransforms>().List);
}

// Keeps the rule that everything below a marked transform is marked too; the early return relies
// on it. It holds because World() clears the marks above a transform before its own. Const, so
// that a subclass can call it from its const Arrange.
void Transform::Changed() const {
    if (m_Dirty) return;  // the pose wasn't read since the last change, so the children are marked already
    m_Dirty = true;
    m_Changes++;
    if (m_Watched) PerWorld<MovedTransforms>().List.push_back(const_cast<Transform*>(this));
    for (const auto& child : m_Children) child->GetTransform().Changed();
}

// The reference points to the cached pose, which a later recomputation overwrites, so copy it if
// it must outlast a change. With a parent at x = 10, scale 2 and no rotation, a local x of 1
// becomes 10 + 2 * 1 = 12.
const Transform::Pose& Transform::World() const {
    // Comes before the test of m_Dirty, since Arrange may change the local position and call
    // Changed.
    if (m_Arranged) Arrange();
    if (!m_Dirty) return m_World;
    if (m_Parent == nullptr) {
        m_World = {m_LocalPosition, m_LocalRotation, m_LocalScale};
    } else {
        const Pose& above = m_Parent->World();
        m_World.Position = above.Position + above.Rotation * Scaled(above.Scale, m_LocalPosition);
        m_World.Rotation = above.Rotation * m_LocalRotation;
        m_World.Scale = Scaled(above.Scale, m_LocalScale);
    }
    m_Dirty = false;
    return m_World;
}

void Transform::SetPosition(Vector3 position) { SetLocalPosition(m_Parent ? m_Parent->ToLocal(position) : position); }

void Transform::SetRotation(Quaternion rotation) {
    // A world rotation is the parent's times the local one, so the parent's inverse goes on the
    // left.
    SetLocalRotation(m_Parent ? Inverse(m_Parent->Rotation()) * rotation : rotation);
}

void Transform::SetPose(Vector3 position, Quaternion rotation) {
    SetPosition(position);
    SetRotation(rotation);
}

Vector3 Transform::Forward() const { return Rotation() * Vector3{0, 0, 1}; }
void Transform::SetForward(Vector3 forward) { SetRotation(LookRotation(forward)); }
void Transform::Translate(Vector3 world) { SetPosition(Position() + world); }

void Transform::SetLocalPosition(Vector3 position) {
    // TakeOver must come before the assignment: the subclass gets the new position as an argument
    // while m_LocalPosition still holds the old one.
    if (m_Arranged) TakeOver(position);
    m_LocalPosition = position;
    Changed();
}

void Transform::SetLocalRotation(Quaternion rotation) {
    m_LocalRotation = Normalize(rotation);
    Changed();
}

void Transform::SetLocalScale(Vector3 scale) {
    m_LocalScale = scale;
    Changed();
}

// Stores the rotation as given, without the Normalize of SetLocalRotation, so it should be a unit
// quaternion.
void Transform::SetLocalPose(Vector3 position, Quaternion rotation, Vector3 scale) {
    if (m_Arranged) TakeOver(position);
    m_LocalPosition = position, m_LocalRotation = rotation, m_LocalScale = scale;
    Changed();
}

void Transform::CopyLocalPose(const Transform& original) {
    m_LocalPosition = original.m_LocalPosition;
    m_LocalRotation = original.m_LocalRotation;
    m_LocalScale = original.m_LocalScale;
    Changed();
}

Vector3 Transform::ToWorld(Vector3 local) const {
    const Pose& pose = World();
    return pose.Position + pose.Rotation * Scaled(pose.Scale, local);
}

// Undoes the steps of ToWorld in reverse order: offset, rotation, scale. On an axis with world
// scale 0 the result is 0.
Vector3 Transform::ToLocal(Vector3 world) const {
    const Pose& pose = World();
    return Unscaled(Inverse(pose.Rotation) * (world - pose.Position), pose.Scale);
}

Matrix4 Transform::WorldMatrix() const {
    const Pose& pose = World();
    return FromPose(pose.Position, pose.Rotation, pose.Scale);
}

// An index out of range throws std::out_of_range; a negative one does too, since it turns into a
// huge unsigned number.
Transform& Transform::ChildAt(int index) const { return m_Children.at(std::size_t(index))->GetTransform(); }

int Transform::SiblingIndex() const {
    const auto& siblings = m_Parent ? m_Parent->m_Children : Object().Home().m_Roots;
    const auto entry = std::ranges::find(siblings, &Object(), &std::unique_ptr<SceneObject>::get);
    return int(entry - siblings.begin());
}

void Transform::SetSiblingIndex(int index) {
    auto& siblings = m_Parent ? m_Parent->m_Children : Object().Home().m_Roots;
    const int last = int(siblings.size()) - 1;
    const int from = SiblingIndex();
    // Any index outside the list, not just -1, means the last place.
    const int to = index < 0 || index > last ? last : index;
    const auto begin = siblings.begin();
    // Rotating shifts the siblings in between by one and keeps their order. In A B C D, moving B
    // from 1 to 3 gives A C D B; moving D from 3 to 1 gives A D B C.
    if (from < to) std::rotate(begin + from, begin + from + 1, begin + to + 1);
    if (from > to) std::rotate(begin + to, begin + from, begin + from + 1);
}

void Transform::SetParent(Transform* parent, bool keepWorldPose) {
    if (parent == m_Parent) return;
    // Checked before anything is detached, so this error leaves the tree as it was.
    for (const Transform* above = parent; above != nullptr; above = above->m_Parent) {
        if (above == this) throw Error("\"" + Object().Name + "\" can't stand below itself");
    }
    SceneObject& object = Object();
    // A copy, not a reference: Detach and Adopt change what World() caches.
    const Pose before = World();
    Scene* const home = object.m_Home;
    std::unique_ptr<SceneObject> owned = Detach();
    if (parent != nullptr) {
        parent->Adopt(std::move(owned));
    } else if (home != nullptr) {
        home->Adopt(std::move(owned));
    } else {
        throw Error("\"" + object.Name + "\" stands in no scene: it can't lose its parent");
    }
    if (keepWorldPose) {
        const Vector3 above = parent != nullptr ? parent->WorldScale() : Vector3{1, 1, 1};
        // Written directly, because SetPose below reports the change. A world scale of 2 under a
        // parent scaled by 4 becomes a local scale of 0.5.
        m_LocalScale = Unscaled(before.Scale, above);
        SetPose(before.Position, before.Rotation);
    }
    // Comes last, so whatever Leave and EnterIfActive run sees the new parent and the final pose.
    const bool shouldBeActive = object.m_Active && (parent == nullptr || parent->Object().m_ActiveNow);
    if (object.m_ActiveNow && !shouldBeActive) object.Leave();
    object.EnterIfActive();
}

std::unique_ptr<SceneObject> Transform::Detach() {
    SceneObject& object = Object();
    // Without a parent or a scene, no list owns the object, so there is nothing to hand over.
    if (m_Parent == nullptr && object.m_Home == nullptr) return nullptr;
    // The object may outlive its old tree, so it needs its own share of the template that the tree was made from.
    for (const Transform* above = m_Parent; object.Origin == nullptr && above != nullptr; above = above->m_Parent) {
        object.Origin = above->Object().Origin;
    }
    auto& siblings = m_Parent ? m_Parent->m_Children : object.m_Home->m_Roots;
    const auto entry = std::ranges::find(siblings, &object, &std::unique_ptr<SceneObject>::get);
    std::unique_ptr<SceneObject> owned = std::move(*entry);
    siblings.erase(entry);
    m_Parent = nullptr;
    Changed();
    return owned;
}

void Transform::Adopt(std::unique_ptr<SceneObject> child) {
    // Taken before the move below, which leaves `child` empty.
    Transform& transform = child->GetTransform();
    if (child->m_Home != Object().m_Home) child->SetHome(Object().m_Home);
    m_Children.push_back(std::move(child));
    transform.m_Parent = this;
    // The cached pose was computed without this parent, so it must not be read again.
    transform.Changed();
}

}  // namespace Ashvane::Engine
