/*
 * Turns an authored volley into the plain values of one use. Variables are evaluated here, so
 * later changes to them don't affect an emitter that already exists.
 */
#include "combat/bullets/emission/BulletEmitter.h"

namespace Ashvane {

BulletEmitter BulletEmitterConfig::ToEmitter(Engine::Transform& creator, Engine::Transform& target,
                                             const VariableContainer& variables) const {
    // Designated initializers must keep the order in which BulletEmitter declares its fields. The
    // last two become spans over this config's vectors, so the config must outlive the emitter and
    // leave them unresized.
    return {.Creator = &creator,
            .Target = &target,
            .FollowTarget = FollowTarget,
            .EmmitFollow = FollowEmit,
            .EmitCount = EmitCount.IntValue(variables),
            .EmitDelay = EmitDelay,
            .EmitInterval = EmitInterval,
            .EmitMultiplicity = EmitMultiplicity.FloatValue(variables),
            .EmitMode = EmitMode,
            .EmitScatteringAngle = EmitScatteringAngle,
            .EmitScatteringTimeSpan = EmitScatteringTimeSpan,
            .EmitScatteringCount = EmitScatteringCount.IntValue(variables),
            .EmitManyPointTimeSpan = EmitManyPointTimeSpan,
            .EmitManyPointCount = EmitManyPointCount,
            .EmitManyPoints = EmitManyPoints};
}

}  // namespace Ashvane
