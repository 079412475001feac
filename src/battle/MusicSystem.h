#pragma once

#include "core/systems/SystemBase.h"
#include "engine/assets/Held.h"

namespace Ashvane {

enum class MusicMode { Login, Home, Battle };

// Plays the music of login, hub and fights.
class MusicSystem : public SystemBase {
public:
    void SwitchMode(MusicMode mode) {}

protected:
    void Start() override;

private:
    void KeepConfiguration(Engine::Asset* configuration);

    Engine::Held<Engine::Asset> m_Configuration;
};

}  // namespace Ashvane
