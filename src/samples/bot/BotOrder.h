#pragma once

namespace Ashvane {

// What somebody wants to see of the rooms without playing himself.
struct BotOrder {
    bool Plays = false, Strong = false;
    int Runs = 1;
    int Room = 0;  // where the game begins, as a developer's jump; 0: with its title

    void Take() const;
};

}  // namespace Ashvane
