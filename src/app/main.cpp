/*
 * Turns the command line into options and runs the game with them. Help ends with code 0 and goes
 * before a mistake, which ends with code 2.
 */
#include <iostream>
#include <span>

#include "app/Arguments.h"
#include "app/GameFolders.h"
#include "engine/app/Program.h"
#include "plugins/simulated/SimulatedAds.h"

int main(int count, char** words) {
    Ashvane::Arguments arguments = Ashvane::ReadArguments(std::span(words + 1, words + count));
    if (arguments.Help) {
        std::cout << Ashvane::HelpText();
        return 0;
    }
    if (!arguments.Mistake.empty()) {
        std::cerr << arguments.Mistake << "\n\n" << Ashvane::HelpText();
        return 2;
    }
    arguments.Options.PlaysItself = arguments.Bot.Plays;
    arguments.Options.SavesNothing = arguments.Bot.Room != 0 || !arguments.Options.Scene.empty();
    // Captures `arguments` by reference, which holds because main's locals outlive RunProgram.
    // Both Take calls run, but only the second result is returned.
    arguments.Options.Begin = [&] {
        if (arguments.Options.Headless || arguments.Bot.Plays) Plexor::SimulatedAds::PassUnwatched();
        return arguments.Bot.Take(), arguments.Arena.Take();
    };
    return Ashvane::Engine::RunProgram(arguments.Options, Ashvane::GameFolders());
}
