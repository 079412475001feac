#pragma once

#include <string_view>

namespace Tables {

// One line of a drama.
struct DramaSentence {
    int ID = 0;
    int ActorID = 0;          // id of a role or a flagstone
    std::string_view Tachie;  // picture of the speaker
    std::string_view Voice;
    int NextID = 0;  // -1: the section ends here
    std::string_view Text;
    float ViewTimeLength = 0;  // seconds
};

}  // namespace Tables
