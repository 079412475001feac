#pragma once

#include <optional>
#include <span>
#include <string>

#include "engine/app/Program.h"
#include "samples/arena/ArenaOrder.h"
#include "samples/bot/BotOrder.h"

namespace Ashvane {

struct Arguments {
    Engine::Options Options;
    ArenaOrder Arena;
    BotOrder Bot;
    bool Help = false;
    std::string Mistake;  // empty when all arguments are valid
};

Arguments ReadArguments(std::span<const char* const> words);  // `words`: without the program's name
std::string HelpText();

}  // namespace Ashvane
