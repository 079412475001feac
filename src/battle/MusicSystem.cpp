/*
 * Loads the music configuration, builds one object for each mode from it and switches between
 * them. The start of the system is finished only in KeepConfiguration, once the load has succeeded
 * or failed.
 */
#include "battle/MusicSystem.h"

#include "battle/music/MusicMode_Battle.h"
#include "core/assets/AddressableUtility.h"
#include "core/systems/SystemController.h"
#include "engine/assets/AssetReferences.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/Log.h"
#include "engine/data/Kinds.h"
#include "sounds/AudioSystem.h"

DESCRIBE(Ashvane::SimpleMusic, (), FadeIn, Loop);
DESCRIBE(Ashvane::BattleMusic, (), FadeIn, BeforeBattle, TriggerBattle, DuringBattle, FadeOut);
DESCRIBE(Ashvane::MusicConfiguration, (), Login, Home, CommonBattleMusic, BossBattleMusic);

namespace Ashvane {

CONTENT_KIND(Engine::Asset, MusicConfiguration);

namespace {

void Play(const SimpleMusic& music) {
    SystemController::AudioSystem->PlayMusic(music.FadeIn, music.Loop, AudioSystem::MaxVolume);
}

}  // namespace

class MusicMode_Login : public AMusicMode {
public:
    using AMusicMode::AMusicMode;
    void Enter() override { Play(m_MusicConfiguration.Login); }
};

class MusicMode_Home : public AMusicMode {
public:
    using AMusicMode::AMusicMode;
    void Enter() override { Play(m_MusicConfiguration.Home); }
};

// Defined here because the header only declares AMusicMode, while deleting the modes in the map
// needs the complete type.
MusicSystem::MusicSystem() = default;
MusicSystem::~MusicSystem() = default;

void MusicSystem::Start() {
    AddressableUtility::LoadObject("MusicConfiguration", Engine::Bind<&MusicSystem::KeepConfiguration>(*this));
}

void MusicSystem::KeepConfiguration(MusicConfiguration* configuration) {
    // The modes are built on this asset. The member is declared before m_ModeMap and is therefore
    // destroyed after it.
    m_Configuration = Engine::Held(configuration);
    if (configuration != nullptr) {
        m_ModeMap[MusicMode::Login] = std::make_unique<MusicMode_Login>(*configuration);
        m_ModeMap[MusicMode::Home] = std::make_unique<MusicMode_Home>(*configuration);
        m_ModeMap[MusicMode::Battle] = std::make_unique<MusicMode_Battle>(*configuration);
    } else {  // the game can be played without music
        Engine::Log::Write(Engine::LogLevel::Warning, "There is no music: \"MusicConfiguration\" can't be loaded");
    }
    // Called after a failed load too; otherwise the start would never be reported as finished.
    StartFinish();
}

void MusicSystem::SwitchMode(MusicMode mode) {
    const auto found = m_ModeMap.find(mode);
    // Without a configuration the map is empty and each switch ends here. Asking for the active
    // mode doesn't restart its music.
    if (found == m_ModeMap.end() || found->second.get() == m_CurrentMode) return;
    if (m_CurrentMode != nullptr) m_CurrentMode->Exist();
    m_CurrentMode = found->second.get();
    m_CurrentMode->Enter();
}

}  // namespace Ashvane
