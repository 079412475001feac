#include "core/helpers/Utility.h"

#include <numeric>

#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"

namespace Ashvane {

int Utility::RandomByProbability(std::span<const float> weights) {
    if (weights.empty()) return 0;
    const float perWeight = 100 / std::accumulate(weights.begin(), weights.end(), 0.0f);  // percent
    const float drawn = Engine::Random::Float(0, 1) * 100;
    float from = 0, to = perWeight * weights[0];
    if (drawn < to) return 0;
    for (std::size_t i = 1; i < weights.size(); i++) {
        from = std::exchange(to, to + perWeight * weights[i]);
        if (from <= drawn && drawn <= to) return int(i);
    }
    return 0;
}

Engine::Vector2 Utility::GetCanvasPositionFromWorldPosition(const Engine::Camera& camera,
                                                            const Engine::RectTransform& canvas,
                                                            Engine::Vector3 position) {
    const Engine::Vector3 screen = camera.WorldToScreen(position);
    const auto width = float(Engine::Screen::Width()), height = float(Engine::Screen::Height());
    const Engine::Rect area = canvas.Area();
    if (screen.z < 0) return {0, -area.Height};  // behind the camera: below the canvas, not mirrored onto it
    return {(screen.x - width * 0.5f) / width * area.Width, (screen.y - height * 0.5f) / height * area.Height};
}

}  // namespace Ashvane
