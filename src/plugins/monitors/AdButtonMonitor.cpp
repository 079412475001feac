/*
 * Turns polling into one report per offer: Check compares whether the button can offer its ad now
 * with the result of the previous evaluation, and counts and reports only the change from no to
 * yes. Registering at wake lets the manager's routine call Check, which ends early until a
 * placement has been set.
 */
#include "plugins/monitors/AdButtonMonitor.h"

#include "engine/loop/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "kit/runtime/DebugUtil.h"
#include "plugins/rules/AdLogicManager.h"

namespace Halvexkit {

void AdButtonMonitor::OnWake() { AdLogicManager::Instance().RegisterPlacementMonitor(*this); }

void AdButtonMonitor::RefuseSecond() { DebugUtil::LogError("$已经绑定了"); }

void AdButtonMonitor::Bind(const std::string& placement, CustomCheck check) {
    placementId = placement;
    m_CustomCheck = std::move(check);
    m_ValidShould = false;
    if (placementId.empty()) DebugUtil::LogError("placementId为无效值");
    if (Object().Get<Engine::Button>() == nullptr) DebugUtil::LogError("需要绑定在button上");
}

void AdButtonMonitor::Check() {
    constexpr float shortestPause = 0.1f;  // seconds
    if (Engine::Time::UnscaledNow() - m_LastCheckTime <= shortestPause) return;
    m_LastCheckTime = Engine::Time::UnscaledNow();
    if (placementId.empty()) return;
    const auto* const button = Object().Get<Engine::Button>();
    const bool isOffered = button != nullptr && button->ActiveAndEnabled() && button->Interactable && MayOffer() &&
                           (!m_CustomCheck || m_CustomCheck());
    // The exchange stores the new state before either exit, so the results no, yes, yes, no, yes
    // give two reports.
    if (std::exchange(m_ValidShould, isOffered) || !isOffered) return;
    AdLogicManager::Instance().ValidShouleTotalCnt++;
    Report();
}

}  // namespace Halvexkit
