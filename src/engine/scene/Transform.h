#pragma once

#include <memory>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/data/Describe.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// An object's position, rotation and scale relative to its parent. Owns the objects of its children.
class Transform : public Component {
public:
    Transform();
    ~Transform() override;

    Vector3 Position() const { return World().Position; }
    void SetPosition(Vector3);
    Quaternion Rotation() const { return World().Rotation; }
    void SetRotation(Quaternion);
    void SetPose(Vector3 position, Quaternion rotation);
    Vector3 Forward() const;
    void SetForward(Vector3);
    void Translate(Vector3 world);

    Vector3 LocalPosition() const {
        if (m_Arranged) Arrange();
        return m_LocalPosition;
    }
    void SetLocalPosition(Vector3);
    Quaternion LocalRotation() const { return m_LocalRotation; }
    void SetLocalRotation(Quaternion);
    Vector3 LocalScale() const { return m_LocalScale; }
    void SetLocalScale(Vector3);
    void SetLocalPose(Vector3 position, Quaternion rotation, Vector3 scale);
    void CopyLocalPose(const Transform& original);  // copies the stored values, without Arrange and TakeOver
    Vector3 WorldScale() const { return World().Scale; }
    Vector3 ToWorld(Vector3 local) const;  // a point
    Vector3 ToLocal(Vector3 world) const;
    Matrix4 WorldMatrix() const;

    Transform* Parent() const { return m_Parent; }
    void SetParent(Transform* parent, bool keepWorldPose = true);  // false: keeps the local values
    int ChildCount() const { return int(m_Children.size()); }
    Transform& ChildAt(int index) const;
    int SiblingIndex() const;
    void SetSiblingIndex(int);  // -1: last

    // Grows when this transform or one above it changes. Several changes count once until the pose is read again.
    unsigned Changes() const { return m_Changes; }
    // A watched transform is listed when it moves. TakeMoved hands the list over and clears it; reading the poses lists
    // later moves again. The lists are swapped to reuse their memory.
    void Watch() { m_Watched = true; }
    static void TakeMoved(std::vector<Ref<Transform>>& into);

    bool IsArranged() const { return m_Arranged; }  // its pose is computed from other UI rectangles

protected:
    // For poses that are computed (UI rectangles). Arrange runs before a pose is read. TakeOver runs before a local
    // position is set, so that the subclass can adapt the values that the pose is computed from.
    virtual void Arrange() const {}
    virtual void TakeOver(Vector3 localPosition) {}
    void SetArranged() { m_Arranged = true; }
    void Changed() const;

    mutable Vector3 m_LocalPosition;
    Quaternion m_LocalRotation;
    Vector3 m_LocalScale{1, 1, 1};

private:
    DESCRIBED(Transform);
    friend class Destruction;
    friend class ObjectLayer;
    friend class SceneObject;

    struct Pose {
        Vector3 Position;
        Quaternion Rotation;
        Vector3 Scale{1, 1, 1};
    };
    const Pose& World() const;
    std::unique_ptr<SceneObject> Detach();  // removes the object from its parent or scene; the caller owns it
    void Adopt(std::unique_ptr<SceneObject> child);

    Transform* m_Parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> m_Children;
    mutable Pose m_World;
    mutable bool m_Dirty = true;
    mutable unsigned m_Changes = 1;
    bool m_Watched = false;
    bool m_Arranged = false;
};

}  // namespace Ashvane::Engine
