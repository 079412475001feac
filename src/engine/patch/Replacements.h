#pragma once

#include <vector>

namespace Ashvane::Engine {

// Redirects functions of the program to others. Add checks each function; Apply changes the code.
class Replacements {
public:
    void Add(void* original, void* replacement);  // throws when there is no room for a jump
    void Apply();                                 // redirects all functions, or throws and changes none

private:
    struct Jump {
        char* From;
        void* To;
    };
    std::vector<Jump> m_Jumps;
};

}  // namespace Ashvane::Engine
