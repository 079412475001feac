#pragma once

#include <string>

namespace Tables {

// One line of a drama.
struct DramaSentence {
    int ID = 0;
    int ActorID = 0;     // a role or a flagstone
    std::string Tachie;  // picture of the speaker
    std::string Voice;
    int NextID = 0;  // -1: the section ends
    std::string Text;
    float ViewTimeLength = 0;  // seconds
};

}  // namespace Tables
