#include "kit/bridge/HalvexSDKSystem.h"

#include "core/assets/AddressDefine.h"
#include "core/systems/SystemController.h"
#include "core/time/Timer.h"
#include "data/ArchiveSystem.h"
#include "kit/bridge/BISystem.h"
#include "levels/GameLevelSystem.h"
#include "screens/BlackMaskTip.h"
#include "sounds/AudioSystem.h"
#include "ui/TimeLineSystem.h"
#include "ui/ViewSystem.h"
#include "ui/timelines/TimeLineInfo.h"

namespace Ashvane {

void HalvexSDKSystem::Login() { EnterGame(); }

void HalvexSDKSystem::EnterGame() {
    const std::optional<Arhive::Level>& run = SystemController::ArchiveSystem->GetNowUserArchive().LevelData;
    if (run && run->TotalPassedRooms != -1) {
        SystemController::GameLevelSystem->LoadLevelByArchive();
        return;
    }
    SystemController::TimeLineSystem->Play(AddressDefine::PreStory, {}, {}, false, false,
                                           Engine::Bind<&HalvexSDKSystem::OnPreStoryLoaded>(*this));
}

void HalvexSDKSystem::OnPreStoryLoaded(TimeLineInfo* preStory) {
    m_PreStory = preStory;
    BlackMaskTip::ShowBlackMask(BlackMaskType::FadeIn, false, Engine::Bind<&HalvexSDKSystem::OnFadedIn>(*this));
}

void HalvexSDKSystem::OnFadedIn() {
    if (m_PreStory) m_PreStory->Play();
    BlackMaskTip::ShowBlackMask(BlackMaskType::FadeOut);
    SystemController::AudioSystem->StopMusic();
    SystemController::ViewSystem->Hide(ViewFactory::ViewId::Login);
    SystemController::BISystem->SendGameEvent(GameEventType::PreAnimationBegin);
    const double length = m_PreStory ? m_PreStory->GetTimelinePlayer()->Duration() : 0;  // it may be missing
    Timer::DelayAction(float(length), Engine::Bind<&HalvexSDKSystem::OnPreStoryStopped>(*this));
}

void HalvexSDKSystem::OnPreStoryStopped() {
    if (m_PreStory) m_PreStory->Destroy(false);
    SystemController::BISystem->SendGameEvent(GameEventType::PreAnimationEnd);
    SystemController::GameLevelSystem->LoadInitialLevel(HomeBackMode::Normal);
}

// As long as there are no films, a notice takes their place.
void HalvexSDKSystem::PlayerRewardVideo(RewardedVideoPositionEnum, Engine::Listener<bool> callback) {
    SystemController::ViewSystem->ShowMessageTip("Here a short film will be shown");
    Timer::DelayAction(1, Engine::BindClosure<>(callback.Receiver(), [callback] { callback(true); }));
}

}  // namespace Ashvane
