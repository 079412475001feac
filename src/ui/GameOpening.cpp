#include "ui/GameOpening.h"

#include "core/assets/AddressDefine.h"
#include "core/systems/SystemController.h"
#include "core/time/Timer.h"
#include "data/ArchiveSystem.h"
#include "kit/bridge/BISystem.h"
#include "levels/GameLevelSystem.h"
#include "sounds/AudioSystem.h"
#include "ui/BlackMaskTip.h"
#include "ui/TimeLineSystem.h"
#include "ui/ViewSystem.h"
#include "ui/timelines/TimeLineInfo.h"

namespace Ashvane {

void GameOpening::Begin() {
    const std::optional<Arhive::Level>& run = SystemController::ArchiveSystem->GetNowUserArchive().LevelData;
    if (run && run->TotalPassedRooms != -1) {
        SystemController::GameLevelSystem->LoadLevelByArchive();
        return;
    }
    SystemController::TimeLineSystem->Play(AddressDefine::PreStory, {}, {}, false, false,
                                           Engine::Bind<&GameOpening::OnPreStoryLoaded>(*this));
}

void GameOpening::OnPreStoryLoaded(TimeLineInfo* preStory) {
    m_PreStory = preStory;
    BlackMaskTip::ShowBlackMask(BlackMaskType::FadeIn, false, Engine::Bind<&GameOpening::OnFadedIn>(*this));
}

void GameOpening::OnFadedIn() {
    if (m_PreStory) m_PreStory->Play();
    BlackMaskTip::ShowBlackMask(BlackMaskType::FadeOut);
    SystemController::AudioSystem->StopMusic();
    SystemController::ViewSystem->Hide(ViewFactory::ViewId::Login);
    SystemController::BISystem->SendGameEvent(GameEventType::PreAnimationBegin);
    // Without the cut-scene the length is 0.
    const double length = m_PreStory ? m_PreStory->GetTimelinePlayer()->Duration() : 0;
    Timer::DelayAction(float(length), Engine::Bind<&GameOpening::OnPreStoryStopped>(*this));
}

void GameOpening::OnPreStoryStopped() {
    if (m_PreStory) m_PreStory->Destroy(false);
    SystemController::BISystem->SendGameEvent(GameEventType::PreAnimationEnd);
    SystemController::GameLevelSystem->LoadInitialLevel(HomeBackMode::Normal);
}

}  // namespace Ashvane
