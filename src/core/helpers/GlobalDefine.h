#pragma once

#include "engine/base/Maths.h"

namespace Ashvane::GlobalDefine {

inline constexpr int Invalid = -1;        // id that stands for none
inline constexpr int HomeLevelID = 1000;  // id of the hub in the table of rooms
inline constexpr int ArtemisID = 1;       // role of the second hero
inline constexpr int FelixID = 2;         // role that a new player starts with

// The player's default direction.
inline Engine::Quaternion PlayerDirectionFixed() { return Engine::LookRotation({1, 0, 1}); }

}  // namespace Ashvane::GlobalDefine
