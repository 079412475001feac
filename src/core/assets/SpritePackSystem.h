#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/systems/SystemBase.h"
#include "engine/assets/Held.h"
#include "engine/render/Fwd.h"

namespace Ashvane {

// Small pictures that code picks by name: all under one label, loaded at the start and kept.
class SpritePackSystem : public SystemBase {
public:
    Engine::Sprite* GetSprite(std::string_view name) const;  // none when there is no such one, or not yet
    void AddSprite(Engine::Sprite* sprite);                  // of two with one name the later one counts

protected:
    void Start() override;  // doesn't wait for them

private:
    void DynamicIconLoadComplete(Engine::Sprite* sprite);

    std::map<std::string, Engine::Ref<Engine::Sprite>, std::less<>> m_Sprites;
    std::vector<Engine::Held<Engine::Sprite>> m_Loaded;
};

}  // namespace Ashvane
