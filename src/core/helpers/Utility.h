#pragma once

#include <span>
#include <utility>

#include "engine/base/Maths.h"
#include "engine/loop/Pending.h"
#include "engine/render/Fwd.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

class Utility {
public:
    // Draws an index by weight. 0 for an empty list.
    static int RandomByProbability(std::span<const float> weights);
    static constexpr Engine::Vector2 ThirdPersonToTopCoordinate(Engine::Vector3 v) { return {v.x, v.z}; }

    // Returns the position relative to the middle of the canvas, in canvas units. Points behind the camera lie outside
    // of the canvas.
    static Engine::Vector2 GetCanvasPositionFromWorldPosition(const Engine::Camera& camera,
                                                              const Engine::RectTransform& canvas,
                                                              Engine::Vector3 position);

    // Runs a task whose result isn't needed; a failure is logged.
    template <class T> static void RunAsync(Engine::Pending<T> task) { Engine::Detach(std::move(task)); }
};

}  // namespace Ashvane
