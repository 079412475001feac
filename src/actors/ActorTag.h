#pragma once

#include "core/helpers/Flags.h"

namespace Ashvane {

// States that restrict what an actor can do, or what hits can do to the actor.
enum class ActorTag {
    None = 0,
    Unbeatable = 1,  // hits reach the actor but do no damage
    Unmovable = 2,
    SilenceAbility = 4,
    ReflectAll = 8,
    Transparency = 16,  // hits don't reach the actor
    Birth = Unmovable | SilenceAbility | Transparency,
    Death = Birth,
    Relive = Birth,
    All = -1
};
template <> inline constexpr bool IsFlags<ActorTag> = true;

}  // namespace Ashvane
