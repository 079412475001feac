#pragma once

#include <functional>
#include <memory>

#include "engine/base/Listener.h"
#include "engine/base/Maths.h"
#include "engine/scene/Fwd.h"

namespace Ashvane::Engine {

struct TweenRun;

// Names one movement of a value; copies name the same.
class Tween {
public:
    Tween() = default;
    explicit Tween(std::shared_ptr<TweenRun> run) : m_Run(std::move(run)) {}

    void Kill();  // leaves the value where it is; `done` isn't called
    bool Running() const;
    void Restart();  // from the value that it began with

private:
    std::shared_ptr<TweenRun> m_Run;
};

// Values move in game time, slower towards the end, and arrive exactly at the target; then `done` is called. The first
// change comes with the next tween pass, which also reads the value to begin with. A tween ends silently with its
// object; one of a number ends with the receiver of its `done`.
Tween TweenFloat(std::function<float()> get, std::function<void(float)> set, float target, float seconds,
                 Listener<> done = {});
Tween TweenPosition(Transform& transform, Vector3 world, float seconds, Listener<> done = {});
Tween TweenScale(Transform& transform, Vector3 from, Vector3 to, float seconds, Listener<> done = {},
                 bool start = true);
Tween TweenRotation(Transform& transform, Vector3 localEuler, float seconds, Listener<> done = {});  // the shortest way

namespace Tweens {

void Step();  // the frame's tween pass, in the order in which they were started

}  // namespace Tweens

}  // namespace Ashvane::Engine
