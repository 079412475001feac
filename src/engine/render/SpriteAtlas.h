#pragma once

#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Ref.h"
#include "engine/render/Fwd.h"

namespace Ashvane::Engine {

// Pictures that are loaded together and found by their file names.
class SpriteAtlas : public Asset {
public:
    std::vector<Ref<Sprite>> Sprites;

    Sprite* GetSprite(std::string_view name) const;  // nullptr when there is no such picture

    void Load(const AssetFile& file, Faults& faults) override;
};

}  // namespace Ashvane::Engine
