/*
 * Loads the labelled sprites in the background and finds them by name. Start only sends the
 * request; each sprite that arrives is held and then entered in the map.
 */
#include "core/assets/SpritePackSystem.h"

#include "core/assets/AddressDefine.h"
#include "core/assets/AddressableUtility.h"
#include "engine/render/Sprite.h"

namespace Ashvane {

void SpritePackSystem::Start() {
    AddressableUtility::LoadObjects(AddressDefine::DynamicSpriteLable,
                                    Engine::Bind<&SpritePackSystem::DynamicIconLoadComplete>(*this));
    SystemBase::Start();
}

void SpritePackSystem::DynamicIconLoadComplete(Engine::Sprite* sprite) {
    if (sprite == nullptr) return;
    // The map's `Ref` doesn't keep a sprite loaded; this entry does, even after another sprite has
    // taken its name.
    m_Loaded.emplace_back(sprite);
    AddSprite(sprite);
}

void SpritePackSystem::AddSprite(Engine::Sprite* sprite) { m_Sprites[sprite->Name] = sprite; }

Engine::Sprite* SpritePackSystem::GetSprite(std::string_view name) const {
    const auto found = m_Sprites.find(name);
    return found != m_Sprites.end() ? found->second.Get() : nullptr;
}

}  // namespace Ashvane
