#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace Halvexkit {

// For an outside service that has to know the player's id: another player may log in during the game.
class PlayerNews {
public:
    std::optional<std::string> Take();  // the id, once after each change; none before the first login

private:
    std::uint64_t m_Told = 0;
};

}  // namespace Halvexkit
