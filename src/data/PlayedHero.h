#pragma once

#include <functional>

namespace Ashvane {

// Questions of this folder about the played hero. `LocalPlayerSystem` sets the answers:
//
//     Engine::PerWorld<PlayedHero>() = {.RoleID = ..., .AlreadyOwned = ...};
struct PlayedHero {
    static constexpr int Nobody = -1;

    std::function<int()> RoleID = [] { return Nobody; };
    std::function<bool(int godWishId)> AlreadyOwned = [](int) { return false; };
};

}  // namespace Ashvane
