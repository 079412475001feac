#pragma once

namespace Ashvane {

void AddGameSystems();  // adds all systems of the game, each with those that it waits for

}  // namespace Ashvane
