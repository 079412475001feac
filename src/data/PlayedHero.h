#pragma once

#include <functional>

namespace Ashvane {

// What this folder asks about the hero who is played. `LocalPlayerSystem`, which knows him, answers:
//
//     Engine::PerWorld<PlayedHero>() = {.RoleID = ..., .AlreadyOwned = ...};
struct PlayedHero {
    static constexpr int Nobody = -1;

    std::function<int()> RoleID = [] { return Nobody; };
    std::function<bool(int godWishId)> AlreadyOwned = [](int) { return false; };
};

}  // namespace Ashvane
