#pragma once

namespace Ashvane {

void AddGameSystems();  // adds all systems of the game, in the order of their start

}  // namespace Ashvane
