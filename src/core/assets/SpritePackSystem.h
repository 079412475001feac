#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/systems/SystemBase.h"
#include "engine/assets/Held.h"
#include "engine/render/Fwd.h"

namespace Ashvane {

// Icons that code picks by name. All sprites under one label are loaded at the start and kept.
class SpritePackSystem : public SystemBase {
public:
    // nullptr when the name is unknown or the sprite isn't loaded yet.
    Engine::Sprite* GetSprite(std::string_view name) const;
    void AddSprite(Engine::Sprite* sprite);  // replaces a sprite of the same name

protected:
    void Start() override;  // finishes before the sprites have arrived

private:
    void DynamicIconLoadComplete(Engine::Sprite* sprite);

    std::map<std::string, Engine::Ref<Engine::Sprite>, std::less<>> m_Sprites;
    std::vector<Engine::Held<Engine::Sprite>> m_Loaded;
};

}  // namespace Ashvane
