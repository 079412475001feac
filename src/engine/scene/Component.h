#pragma once

#include <string_view>

#include "engine/base/Maths.h"
#include "engine/base/Tracked.h"
#include "engine/scene/Fwd.h"

namespace Ashvane::Engine {

// One ability of a scene object. The callbacks are the frame's; a class overrides those that it needs.
class Component : public Tracked {
public:
    SceneObject& Object() const { return *m_Object; }
    Transform& GetTransform() const;

    bool Enabled() const { return m_Enabled; }
    void SetEnabled(bool);
    bool ActiveAndEnabled() const { return m_Live; }
    bool Started() const { return m_Started; }

protected:
    // Life. All wakes of a tree come before its first enable, all enables before the first start.
    virtual void OnWake() {}
    virtual void OnEnable() {}
    virtual void OnStart() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}

    virtual void OnQuit() {}
    virtual void OnFocus(bool) {}
    virtual void OnPause(bool) {}
    virtual void OnSceneLoaded(Scene&) {}
    virtual void OnTriggerEnter(Collider& other) {}
    virtual void OnTriggerExit(Collider& other) {}
    virtual void OnRootMotion(Vector3 deltaPosition, Quaternion deltaRotation) {}
    virtual void OnClipEvent(std::string_view name) {}

private:
    friend class Callbacks;  // how the engine's folders reach the callbacks
    friend class Destruction;
    friend class Passes;
    friend class SceneObject;

    enum class Pass : unsigned char { Fixed, Frame, Late, Gui };

    // The frame's passes, oldest component first. Private: an override has nothing to call here. These tell the frame
    // that nobody listens, and it never calls again.
    virtual void OnFixed() { Deaf(Pass::Fixed); }
    virtual void OnFrame() { Deaf(Pass::Frame); }
    virtual void OnLate() { Deaf(Pass::Late); }
    virtual void OnGui() { Deaf(Pass::Gui); }
    void Deaf(Pass pass) { m_Deaf |= static_cast<unsigned char>(1u << int(pass)); }

    SceneObject* m_Object = nullptr;
    bool m_Enabled = true;
    bool m_Live = false;  // enabled on an active object: between OnEnable and OnDisable
    bool m_Awake = false;
    bool m_Started = false;
    bool m_Doomed = false;       // Destroy was called
    unsigned char m_Deaf = 0;    // passes without an override here
    unsigned char m_Listed = 0;  // passes whose list holds this component
};

}  // namespace Ashvane::Engine
