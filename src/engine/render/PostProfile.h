#pragma once

#include <optional>

#include "engine/assets/Asset.h"
#include "engine/render/PostEffects.h"

namespace Ashvane::Engine {

// The post-processing settings of a room. The game may change them at run time.
class PostProfile : public Asset {
public:
    bool ChangesAtRunTime() const override { return true; }

    template <class T> T* TryGet() {  // T: one of the three effects; nullptr when the profile doesn't have it
        if constexpr (std::is_same_v<T, Engine::Bloom>) return Bloom ? &*Bloom : nullptr;
        if constexpr (std::is_same_v<T, Engine::LiftGammaGain>) return LiftGammaGain ? &*LiftGammaGain : nullptr;
        if constexpr (std::is_same_v<T, Engine::ColorAdjustments>)
            return ColorAdjustments ? &*ColorAdjustments : nullptr;
    }

    std::optional<Engine::Bloom> Bloom;
    std::optional<Engine::LiftGammaGain> LiftGammaGain;
    std::optional<Engine::ColorAdjustments> ColorAdjustments;
};

}  // namespace Ashvane::Engine
