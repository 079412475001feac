/*
 * Hands out the profile's player id when it differs from the last one told.
 */
#include "kit/services/profile/PlayerNews.h"

#include "kit/services/profile/StorageCommon.h"

namespace Halvexkit {

std::optional<std::string> PlayerNews::Take() {
    const StorageCommon* const player = PlayerRecord();
    const std::uint64_t id = player != nullptr ? player->PlayerId.Get() : 0;
    // A cleared id leaves m_Told alone, so the same player's return is no news.
    if (id == 0 || id == m_Told) return std::nullopt;
    m_Told = id;
    return std::to_string(id);
}

}  // namespace Halvexkit
