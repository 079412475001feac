#pragma once

namespace Ashvane {

// Tells the player how many bosses have fallen, and leads the hero back to the hub.
void TellOfVictory();

}  // namespace Ashvane
