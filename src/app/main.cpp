#include <iostream>
#include <span>

#include "app/Arguments.h"
#include "app/ComingKinds.h"
#include "engine/app/Program.h"

namespace {

// The game's folders register their kinds here: components, assets, tasks.
const std::vector<void (*)()> GameFolders{Ashvane::AnnounceComingKinds};

}  // namespace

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
    return Ashvane::Engine::RunProgram(arguments.Options, GameFolders);
}
