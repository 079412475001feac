#pragma once

namespace Ashvane {

void AddGameSystems();  // all systems of the game, and the order of their start

}  // namespace Ashvane
