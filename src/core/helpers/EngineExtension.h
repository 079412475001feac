#pragma once

#include "engine/animation/Animator.h"
#include "engine/base/Maths.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

class EngineExtension {
public:
    static float GetNormalizedTime(const Engine::StateInfo& state);  // of a loop: the fraction of the current round

    // Positions on the ground plane, as the 2D tests use them: (x, z).
    static constexpr Engine::Vector2 ToFloat2(Engine::Vector3 v) { return {v.x, v.z}; }
    static constexpr Engine::Vector2 ToVector2(Engine::Vector3 v) { return {v.x, v.z}; }
    static Engine::Vector2 Rotation(Engine::Vector2 v, float degrees);  // clockwise

    template <class T> static T& GetOrAddComponent(Engine::SceneObject& object) {
        T* const found = object.Get<T>();
        return found != nullptr ? *found : object.Add<T>();
    }
};

}  // namespace Ashvane
