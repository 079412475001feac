/*
 * Fills an atlas from its asset file through the described `Sprites` field and finds pictures by a
 * linear search over their names.
 */
#include "engine/render/SpriteAtlas.h"

#include <algorithm>

#include "engine/assets/AssetFile.h"
#include "engine/assets/AssetReferences.h"
#include "engine/data/Describe.h"
#include "engine/render/Sprite.h"

DESCRIBE(Ashvane::Engine::SpriteAtlas, (), Sprites);

namespace Ashvane::Engine {

Sprite* SpriteAtlas::GetSprite(std::string_view name) const {
    // Empty references are skipped; of several equal names, the first wins.
    const auto found =
        std::ranges::find_if(Sprites, [&](const Ref<Sprite>& sprite) { return sprite && sprite->Name == name; });
    return found != Sprites.end() ? found->Get() : nullptr;
}

void SpriteAtlas::Load(const AssetFile& file, Faults& faults) { Read(file.Tree(faults), *this, faults); }

}  // namespace Ashvane::Engine
