#pragma once

#include "engine/base/Maths.h"

namespace Ashvane::GlobalDefine {

inline constexpr int Invalid = -1;        // no id
inline constexpr int HomeLevelID = 1000;  // the hub's row among the rooms
inline constexpr int ArtemisID = 1;       // the first hero's role
inline constexpr int FelixID = 2;         // with whom a new player begins

// Where the player faces when nobody says it.
inline Engine::Quaternion PlayerDirectionFixed() { return Engine::LookRotation({1, 0, 1}); }

}  // namespace Ashvane::GlobalDefine
