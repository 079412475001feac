#pragma once

#include "core/helpers/Flags.h"

namespace Ashvane {

// What an actor can't do, or can't suffer, right now.
enum class ActorTag {
    None = 0,
    Unbeatable = 1,  // hits reach him and do nothing
    Unmovable = 2,
    SilenceAbility = 4,
    ReflectAll = 8,
    Transparency = 16,  // hits don't reach him
    Birth = Unmovable | SilenceAbility | Transparency,
    Death = Birth,
    Relive = Birth,
    All = -1
};
template <> inline constexpr bool IsFlags<ActorTag> = true;

}  // namespace Ashvane
