/*
 * Lets content checks find an authored effect name that has no addressable resource, without
 * needing a bound monster.
 */
#include "battle/tasks/ParticleTask.h"

#include <fmt/format.h>

#include "core/assets/AddressableUtility.h"

namespace Ashvane {

std::string ParticleTask::FindMistake(const TreeUser&) const {
    const bool known = AddressableUtility::AddressableResourceExists(ParticleName);
    return known ? "" : fmt::format("there is no effect \"{}\"", ParticleName);
}

}  // namespace Ashvane
