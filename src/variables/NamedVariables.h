#pragma once

#include <string>
#include <vector>

namespace Ashvane {

// All variables that authored numbers have named so far ("$Damage"), with their places, for a check whether an ability
// declares them.
struct NamedVariables {
    struct Name {
        std::string GUID;
        std::string Place;  // "file: /path/inside it"
    };
    std::vector<Name> Names;
};

}  // namespace Ashvane
