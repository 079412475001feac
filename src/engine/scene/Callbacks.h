#pragma once

#include <string_view>

#include "engine/base/Guard.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// How other folders of the engine call a component's callbacks. Exceptions are logged and go no further. Only enabled
// components are called; triggers, root motion and clip events only after OnStart.
class Callbacks {
public:
    static void TriggerEnter(Component& to, Collider& other) {
        Play(to, [&] { to.OnTriggerEnter(other); });
    }
    static void TriggerExit(Component& to, Collider& other) {
        Play(to, [&] { to.OnTriggerExit(other); });
    }
    static void RootMotion(Component& to, Vector3 move, Quaternion turn) {
        Play(to, [&] { to.OnRootMotion(move, turn); });
    }
    static void ClipEvent(Component& to, std::string_view name) {
        Play(to, [&] { to.OnClipEvent(name); });
    }
    static void SceneLoaded(Component& to, Scene& scene) {
        Live(to, [&] { to.OnSceneLoaded(scene); });
    }
    static void Focus(Component& to, bool focused) {
        Live(to, [&] { to.OnFocus(focused); });
    }
    static void Pause(Component& to, bool paused) {
        Live(to, [&] { to.OnPause(paused); });
    }
    static void Quit(Component& to) {
        Live(to, [&] { to.OnQuit(); });
    }

private:
    template <class F> static void Live(Component& to, F&& call) {
        if (to.m_Live) Guard::Run(call);
    }
    template <class F> static void Play(Component& to, F&& call) {
        if (to.m_Live && to.m_Started) Guard::Run(call);
    }
};

}  // namespace Ashvane::Engine
