#pragma once

#include <string_view>

#include "engine/base/Listener.h"

namespace Ashvane {

struct BlackMaskType {
    static constexpr std::string_view PlayerHurtMask = "PlayerHurt";
    static constexpr std::string_view NormalMask = "mask02";
};

// Lays a short animation over the whole screen.
class BlackMaskTip {
public:
    static void ShowBlackMask(std::string_view maskType, bool autoHide = true,
                              const Engine::Listener<>& onCompleted = {}) {
        onCompleted();
    }
};

}  // namespace Ashvane
