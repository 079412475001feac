#pragma once

#include <string_view>
#include <vector>

namespace Ashvane::Engine {

// Points functions of the program to others. Works out everything first and changes the program last.
class Replacements {
public:
    void Add(std::string_view name, void* original, void* replacement);  // throws when there is no room for a jump
    void Apply();                                                        // all, or throws and changes none

private:
    struct Jump {
        char* From;
        void* To;
    };
    std::vector<Jump> m_Jumps;
};

}  // namespace Ashvane::Engine
