/*
 * Drives one cut-scene's player and hands out skips to its loops one at a time. Create ties the
 * object to the player's Stopped event, which is passed on as StoppedEvent. Destroy undoes that
 * tie and lets go of the player, after which Play, SetActive and Destroy do nothing.
 */
#include "ui/timelines/TimeLineInfo.h"

#include "core/assets/AddressDefine.h"
#include "core/assets/AddressableUtility.h"
#include "ui/BlackMaskTip.h"

namespace Ashvane {

std::shared_ptr<TimeLineInfo> TimeLineInfo::Create(std::string_view address, Engine::TimelinePlayer& player) {
    auto info = std::make_shared<TimeLineInfo>();
    info->m_TimeLineAddress = address;
    info->m_TimelinePlayer = &player;
    player.Stopped.Add(Engine::Bind<&TimeLineInfo::OnStopped>(info));
    return info;
}

void TimeLineInfo::Play() {
    if (m_TimelinePlayer) m_TimelinePlayer->Play();
}

void TimeLineInfo::SetActive(bool active) {
    if (m_TimelinePlayer) m_TimelinePlayer->Object().SetActive(active);
}

void TimeLineInfo::SoftSkipOne() { SkipOne(SoftSkipEvent); }
void TimeLineInfo::HardSkipOne() { SkipOne(HardSkipEvent); }

void TimeLineInfo::SkipOne(const Engine::Event<int>& event) {
    // Once each skip point has been used, further requests are ignored. With two loops, the third
    // call finds index 2 and returns.
    if (m_NowIndex >= int(Skip.size())) return;
    Skip[std::size_t(m_NowIndex)] = true;
    event.Raise(m_NowIndex);
    // The index moves on only after the event, so listeners still see the point being skipped as
    // the current one.
    m_NowIndex++;
}

void TimeLineInfo::Destroy(bool showBlackMask) {
    // Removing the listener below may drop the last other owner, and a member is still written
    // after that.
    const std::shared_ptr<TimeLineInfo> self = shared_from_this();
    Engine::TimelinePlayer* const player = m_TimelinePlayer.Get();
    if (player == nullptr) return;
    if (showBlackMask) BlackMaskTip::ShowBlackMask(BlackMaskType::NormalMask, true);
    // The cut-scene at this address is only stopped and switched off, so its object remains;
    // others are released.
    if (m_TimeLineAddress == AddressDefine::TouchBoard) {
        player->Stop();
        player->Object().SetActive(false);
    } else {
        AddressableUtility::Release(&player->Object());
    }
    player->Stopped.Remove(Engine::Bind<&TimeLineInfo::OnStopped>(self));
    m_TimelinePlayer = nullptr;
}

}  // namespace Ashvane
