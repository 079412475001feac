#pragma once

#include <map>
#include <memory>

#include "core/systems/SystemBase.h"
#include "engine/assets/Held.h"

namespace Ashvane {

class AMusicMode;
class MusicConfiguration;

enum class MusicMode { Login, Home, Battle };

// Chooses the music of the title screen, the hub and the fights.
class MusicSystem : public SystemBase {
public:
    MusicSystem();
    ~MusicSystem() override;

    void SwitchMode(MusicMode mode);  // does nothing when the mode is active already

protected:
    void Start() override;

private:
    void KeepConfiguration(MusicConfiguration* configuration);

    Engine::Held<MusicConfiguration> m_Configuration;
    std::map<MusicMode, std::unique_ptr<AMusicMode>> m_ModeMap;  // empty without a configuration
    AMusicMode* m_CurrentMode = nullptr;
};

}  // namespace Ashvane
