#pragma once

#include "battle/tasks/MonsterActionTask.h"

namespace Ashvane {

// Shows an effect at a point of the monster.
class ParticleTask : public MonsterActionTask {
public:
    std::string ParticleName;  // its address
    TransformSlot Slot{};

    std::string FindMistake(const TreeUser& user) const override;
};

}  // namespace Ashvane

DESCRIBE(Ashvane::ParticleTask, (), ParticleName, Slot);
