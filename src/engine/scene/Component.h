#pragma once

#include <string_view>

#include "engine/base/Maths.h"
#include "engine/base/Tracked.h"
#include "engine/scene/Fwd.h"

namespace Ashvane::Engine {

// A part of a scene object. A class overrides the callbacks that it needs.
class Component : public Tracked {
public:
    SceneObject& Object() const { return *m_Object; }
    Transform& GetTransform() const;

    bool Enabled() const { return m_Enabled; }
    void SetEnabled(bool);
    bool ActiveAndEnabled() const { return m_Live; }
    bool Started() const { return m_Started; }

protected:
    // Life cycle. In a tree that is activated, every OnWake runs before the first OnEnable, and every OnEnable before
    // the first OnStart.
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
    friend class Callbacks;  // lets the engine's other folders call the callbacks
    friend class Destruction;
    friend class Passes;
    friend class SceneObject;

    enum class Pass : unsigned char { Fixed, Frame, Late, Gui };

    // The frame's passes, oldest component first. The base versions mark the pass as not overridden, so that the frame
    // skips it from then on. Private, because an override must not call them.
    virtual void OnFixed() { Deaf(Pass::Fixed); }
    virtual void OnFrame() { Deaf(Pass::Frame); }
    virtual void OnLate() { Deaf(Pass::Late); }
    virtual void OnGui() { Deaf(Pass::Gui); }
    void Deaf(Pass pass) { m_Deaf |= static_cast<unsigned char>(1u << int(pass)); }

    SceneObject* m_Object = nullptr;
    bool m_Enabled = true;
    bool m_Live = false;  // between OnEnable and OnDisable: enabled, on an active object
    bool m_Awake = false;
    bool m_Started = false;
    bool m_Doomed = false;       // Destroy was called
    unsigned char m_Deaf = 0;    // bits of the passes that the class doesn't override
    unsigned char m_Listed = 0;  // bits of the passes whose list holds this component
};

}  // namespace Ashvane::Engine
