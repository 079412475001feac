#pragma once

#include <string_view>

namespace Tables {

// A text in all languages of the game.
struct Localization {
    int ID = 0;
    std::string_view Chinese;
    std::string_view English;
};

}  // namespace Tables
