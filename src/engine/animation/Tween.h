#pragma once

#include <functional>
#include <memory>

#include "engine/base/Listener.h"
#include "engine/base/Maths.h"
#include "engine/scene/Fwd.h"

namespace Ashvane::Engine {

struct TweenRun;

// Handle of one running tween; copies refer to the same one.
class Tween {
public:
    Tween() = default;
    explicit Tween(std::shared_ptr<TweenRun> run) : m_Run(std::move(run)) {}

    void Kill();  // leaves the value where it is; `done` isn't called
    bool Running() const;
    void Restart();  // starts again from the value that it began with

private:
    std::shared_ptr<TweenRun> m_Run;
};

// Tweens run in game time, ease out quadratically and end exactly at the target; then `done` is called. The next tween
// pass reads the start value and makes the first change. A tween stops without calling `done` when its object is
// destroyed; TweenFloat stops when the receiver of `done` is.
Tween TweenFloat(std::function<float()> get, std::function<void(float)> set, float target, float seconds,
                 Listener<> done = {});
Tween TweenPosition(Transform& transform, Vector3 world, float seconds, Listener<> done = {});
Tween TweenScale(Transform& transform, Vector3 from, Vector3 to, float seconds, Listener<> done = {},
                 bool start = true);
// Takes the shortest way.
Tween TweenRotation(Transform& transform, Vector3 localEuler, float seconds, Listener<> done = {});

namespace Tweens {

void Step();  // the frame's tween pass, in the order of their start

}  // namespace Tweens

}  // namespace Ashvane::Engine
