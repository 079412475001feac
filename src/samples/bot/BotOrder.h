#pragma once

namespace Ashvane {

// The options of the command line for a run: the bot, the hero and the room to start in.
struct BotOrder {
    bool Plays = false, Strong = false;
    int Runs = 1;
    int Hero = 0;  // id of the hero to play; 0: the saved one
    int Room = 0;  // id of the room to start in, like a developer's jump; 0: the game starts with its title

    void Take() const;
};

}  // namespace Ashvane
