#pragma once

#include "actors/DescribeActors.h"
#include "battle/tasks/MonsterActionTask.h"
#include "engine/assets/AssetReferences.h"

namespace Ashvane {

// Shows an effect at a slot of the monster.
class ParticleTask : public MonsterActionTask {
public:
    Engine::AssetAddress ParticleName;
    TransformSlot Slot{};
};

}  // namespace Ashvane

DESCRIBE(Ashvane::ParticleTask, (), ParticleName, Slot);
