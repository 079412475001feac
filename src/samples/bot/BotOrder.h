#pragma once

namespace Ashvane {

// The options of the command line for the bot and for starting in a room.
struct BotOrder {
    bool Plays = false, Strong = false;
    int Runs = 1;
    int Room = 0;  // id of the room to start in, like a developer's jump; 0: the game starts with its title

    void Take() const;
};

}  // namespace Ashvane
