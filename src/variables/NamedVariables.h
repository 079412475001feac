#pragma once

#include <string>
#include <vector>

namespace Ashvane {

// All variables that authored numbers have named until now ("$Damage"), with their places: a check can say which of
// them no ability declares.
struct NamedVariables {
    struct Name {
        std::string GUID;
        std::string Place;  // "file: /path/inside"
    };
    std::vector<Name> Names;
};

}  // namespace Ashvane
