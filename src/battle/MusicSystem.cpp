#include "battle/MusicSystem.h"

#include "core/assets/AddressableUtility.h"
#include "engine/base/Log.h"

namespace Ashvane {

void MusicSystem::Start() {
    AddressableUtility::LoadObject("MusicConfiguration", Engine::Bind<&MusicSystem::KeepConfiguration>(*this));
}

void MusicSystem::KeepConfiguration(Engine::Asset* configuration) {
    m_Configuration = Engine::Held(configuration);
    if (configuration == nullptr) {  // no reason to keep the player from his game
        Engine::Log::Write(Engine::LogLevel::Warning, "There is no music: \"MusicConfiguration\" can't be loaded");
    }
    StartFinish();
}

}  // namespace Ashvane
