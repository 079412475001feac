#pragma once

#include <cstdint>
#include <string>

namespace Halvexkit::Network::API::Protocol {

// A stored letter with rewards. Its fields are named like the document's keys.
struct LetterRewards {
    struct RewardContent {
        std::int32_t energy = 0;
        std::int32_t diamond = 0;
        std::int32_t coin = 0;
    };
    struct Info {
        std::string title;
        std::string message;
    };

    std::string _id;
    std::string updatedAt;
    std::string createdAt;
    std::int32_t playerId = 0;
    RewardContent content;
    Info info;
    std::int32_t type = 0;
    std::int32_t status = 0;
    std::int32_t _v = 0;  // the key "__v": version of the document
};

// The server's reply when a letter's rewards are claimed.
struct ClaimRewards {
    std::string id;
    bool status = false;
};

}  // namespace Halvexkit::Network::API::Protocol
