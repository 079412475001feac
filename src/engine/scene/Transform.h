#pragma once

#include <memory>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/data/Describe.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// Where an object stands: its position, rotation and scale relative to its parent. The parent owns its children's
// objects.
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
    void CopyLocalPose(const Transform& original);  // as it stands there, also where it is worked out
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

    // Counts how often this transform or one above it was changed, as far as somebody looked at the pose in between.
    unsigned Changes() const { return m_Changes; }
    // A watched transform enters the world's list of moved ones; whoever takes the list reads the new poses. The lists
    // are swapped, so that both keep their room.
    void Watch() { m_Watched = true; }
    static void TakeMoved(std::vector<Ref<Transform>>& into);

    bool IsArranged() const { return m_Arranged; }  // its pose is worked out from other rectangles of the interface

protected:
    // For poses that are worked out (interface rectangles). Arrange is called before a pose is read; TakeOver before a
    // local position is set, so that what it is worked out from agrees.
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
    std::unique_ptr<SceneObject> Detach();  // out of its parent or scene; whoever gets it owns it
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
