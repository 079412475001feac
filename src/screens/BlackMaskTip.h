#pragma once

#include <string_view>

namespace Ashvane {

struct BlackMaskType {
    static constexpr std::string_view PlayerHurtMask = "PlayerHurt";
};

// Lays a short animation over the whole screen.
class BlackMaskTip {
public:
    static void ShowBlackMask(std::string_view maskType) {}
};

}  // namespace Ashvane
