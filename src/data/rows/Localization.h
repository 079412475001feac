#pragma once

#include <string>

namespace Tables {

// A text in the player's language.
struct Localization {
    int ID = 0;
    std::string Chinese;
    std::string English;
};

}  // namespace Tables
