#pragma once

#include <string>

namespace Ashvane {

class BIUtility {
public:
    static std::string GetPlayerGodWishes();  // the hero's wishes as a JSON list of {"ID", "Level"}
};

}  // namespace Ashvane
