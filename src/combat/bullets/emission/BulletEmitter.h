#pragma once

#include <span>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/scene/Transform.h"
#include "variables/Variable.h"

namespace Ashvane {

enum class BulletEmitMode { Scattering, ManyPoint };  // a fan, or some of a set of points

// A volley, resolved for one use.
struct BulletEmitter {
    static constexpr float ValidEmitScatteringAngle = 5;  // degrees; a fan is wider

    Engine::Ref<Engine::Transform> Creator, Target;  // bullets start at the target, away from the creator
    bool FollowTarget = false;                       // see `BulletEmitterConfig` for this and the rest
    bool EmmitFollow = false;
    int EmitCount = 0;
    float EmitDelay = 0, EmitInterval = 0, EmitMultiplicity = 0;
    BulletEmitMode EmitMode = BulletEmitMode::Scattering;
    float EmitScatteringAngle = 0, EmitScatteringTimeSpan = 0;
    int EmitScatteringCount = 0;
    float EmitManyPointTimeSpan = 0;
    std::span<const Engine::Vector2> EmitManyPointCount;  // the config's
    std::span<const Engine::Vector3> EmitManyPoints;
};

// An authored volley. Times are in seconds of the game.
struct BulletEmitterConfig {
    bool FollowEmit = false;        // each emission starts where the target stands then
    bool FollowTarget = false;      // the bullets move with the target
    Variable EmitCount = 1;         // emissions
    float EmitDelay = 0;            // before the first
    float EmitInterval = 0;         // after each
    Variable EmitMultiplicity = 0;  // the chance of each to bring one more
    BulletEmitMode EmitMode = BulletEmitMode::Scattering;

    float EmitScatteringAngle = 0;     // degrees, from the first to the last bullet of a fan
    float EmitScatteringTimeSpan = 0;  // after each bullet
    Variable EmitScatteringCount = 1;

    float EmitManyPointTimeSpan = 0;                  // after each bullet
    std::vector<Engine::Vector2> EmitManyPointCount;  // how many points (x), with which weight (y)
    std::vector<Engine::Vector3> EmitManyPoints;      // as seen from the emission

    BulletEmitter ToEmitter(Engine::Transform& creator, Engine::Transform& target,
                            const VariableContainer& variables) const;
};

}  // namespace Ashvane
