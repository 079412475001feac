#pragma once

#include "actors/DescribeActors.h"
#include "battle/tasks/MonsterActionTask.h"
#include "effects/VFXInstance.h"
#include "engine/assets/AssetReferences.h"

namespace Ashvane {

// Shows an effect at a slot of the monster.
class ParticleTask : public MonsterActionTask {
public:
    Engine::AddressOf<VFXInstance> ParticleName;
    TransformSlot Slot{};
};

}  // namespace Ashvane

DESCRIBE(Ashvane::ParticleTask, (), ParticleName, Slot);
