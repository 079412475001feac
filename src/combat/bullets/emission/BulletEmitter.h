#pragma once

#include <span>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/scene/Transform.h"
#include "variables/Variable.h"

namespace Ashvane {

enum class BulletEmitMode { Scattering, ManyPoint };  // a fan of bullets, or bullets at some of the authored points

// A volley with the values of its variables, for one use.
struct BulletEmitter {
    // Degrees; up to this angle, single bullets are emitted instead of a fan.
    static constexpr float ValidEmitScatteringAngle = 5;

    Engine::Ref<Engine::Transform> Creator, Target;  // bullets start at the target and fly away from the creator
    bool FollowTarget = false;                       // `BulletEmitterConfig` describes this and the following fields
    bool EmmitFollow = false;
    int EmitCount = 0;
    float EmitDelay = 0, EmitInterval = 0, EmitMultiplicity = 0;
    BulletEmitMode EmitMode = BulletEmitMode::Scattering;
    float EmitScatteringAngle = 0, EmitScatteringTimeSpan = 0;
    int EmitScatteringCount = 0;
    float EmitManyPointTimeSpan = 0;
    std::span<const Engine::Vector2> EmitManyPointCount;  // points into the config, like EmitManyPoints
    std::span<const Engine::Vector3> EmitManyPoints;
};

// An authored volley: several emissions, each of one or more bullets. Times are in seconds of game time.
struct BulletEmitterConfig {
    bool FollowEmit = false;        // each emission starts at the target's current position, not at the first one
    bool FollowTarget = false;      // the bullets move with the target
    Variable EmitCount = 1;         // number of emissions
    float EmitDelay = 0;            // before the first emission
    float EmitInterval = 0;         // after each emission
    Variable EmitMultiplicity = 0;  // chance of each emission to add another one
    BulletEmitMode EmitMode = BulletEmitMode::Scattering;

    float EmitScatteringAngle = 0;     // degrees between the first and the last bullet of a fan
    float EmitScatteringTimeSpan = 0;  // after each bullet
    Variable EmitScatteringCount = 1;

    float EmitManyPointTimeSpan = 0;                  // after each bullet
    std::vector<Engine::Vector2> EmitManyPointCount;  // x: number of points, y: probability of this number
    std::vector<Engine::Vector3> EmitManyPoints;      // relative to the place and direction of the emission

    BulletEmitter ToEmitter(Engine::Transform& creator, Engine::Transform& target,
                            const VariableContainer& variables) const;
};

}  // namespace Ashvane
