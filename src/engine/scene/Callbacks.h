#pragma once

#include <string_view>

#include "engine/base/Guard.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// How the engine's own folders call a component. Errors are reported and stay here. Reports that belong to play
// (triggers, root motion, clip events) reach nobody before his start.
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
