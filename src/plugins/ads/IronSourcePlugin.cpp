/*
 * Runs one offerwall request at a time and turns its credits into events. PlayAds stores the
 * unit's callbacks and either opens the offerwall at once or waits; the wait ends in
 * OnAvailabilityChanged or in OnWaited, whichever comes first, and both finish through EndRequest.
 * m_Requesting is the shared state that lets only the first of them act. SpendCurrency only asks
 * for credits, and the answer arrives separately in OnCredited or OnCreditsFailed.
 */
#include "plugins/ads/IronSourcePlugin.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Offerwall.h"
#include "engine/scene/Component.h"
#include "engine/scene/Objects.h"
#include "kit/runtime/events/AdEvents.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/runtime/schedule/DelayActionManager.h"
#include "kit/services/plugins/Constants.h"
#include "plugins/settings/PluginsInfoManager.h"

namespace Plexor {

namespace Engine = Ashvane::Engine;
using Engine::Bind, Engine::Offerwall;

namespace {

template <class... A> void Write(std::string_view pattern, const A&... arguments) {
    Engine::Log::Write(Engine::LogLevel::Log, Engine::Format(pattern, arguments...));
}

// Being [[noreturn]], it lets the bool methods below end without a return value.
[[noreturn]] void Refuse() { throw Engine::Error("the offerwall doesn't support this"); }

// Passes the app's pauses on to the offerwall.
class IronsourceComponent : public Engine::Component {
protected:
    void OnPause(bool isPaused) override { Offerwall::Current().SetPaused(isPaused); }
};

}  // namespace

void IronSourcePlugin::Initialize() {
    const auto* const settings =
        PluginsInfoManager::Instance().GetPluginConfig<IronSourceConfigInfo>(Constants::IronSource);
    if (settings == nullptr) {
        return Halvexkit::DebugUtil::LogError("IronSource config is null. please check SDKEditor");
    }
    m_PluginDefine = {settings->AndroidAppKey, Constants::IronSource, "1.0"};
    // Checked before front(), which is undefined on an empty list.
    if (settings->AndroidOfferWallPlacements.empty())
        throw Engine::Error("the settings have no place for the offerwall");
    m_PlacementName = settings->AndroidOfferWallPlacements.front().key;
    Offerwall& offers = Offerwall::Current();
    // Subscribed before Start, so that events raised while it runs are heard.
    offers.Closed.Add(Bind<&IronSourcePlugin::OnClosed>(*this));
    offers.Opened.Add(Bind<&IronSourcePlugin::OnOpened>(*this));
    offers.ShowFailed.Add(Bind<&IronSourcePlugin::OnShowFailed>(*this));
    offers.Credited.Add(Bind<&IronSourcePlugin::OnCredited>(*this));
    offers.CreditsFailed.Add(Bind<&IronSourcePlugin::OnCreditsFailed>(*this));
    offers.AvailabilityChanged.Add(Bind<&IronSourcePlugin::OnAvailabilityChanged>(*this));
    const bool isThere = offers.Start(settings->AndroidAppKey);
    Halvexkit::DebugUtil::Log(isThere ? "the offerwall has started" : "there is no offerwall here");
    Engine::SceneObject& object = Engine::CreateObject("IronsourceComponent");
    Engine::Persist(object);
    object.Add<IronsourceComponent>();
}

bool IronSourcePlugin::PlayAds(const Unit& unit, const std::string&) {
    if (m_Requesting) return true;  // the callbacks of this second request are never called
    m_Requesting = true;
    m_ShowPreCallback = unit->show_pre_callback;
    m_ShowPostCallback = unit->show_post_callback;
    if (Offerwall::Current().IsAvailable()) {
        EndRequest(true);
    } else {
        // With a wait of 3000, an offerwall available after 1200 opens then, and OnWaited later
        // finds m_Requesting false and does nothing. If none comes, OnWaited tells the caller
        // false.
        Halvexkit::DelayActionManager::Instance().DebounceInMainThread(
            "IronSource_Delay_PlayAds", unit->m_wait_request_millisecond, Bind<&IronSourcePlugin::OnWaited>(*this));
    }
    return true;
}

void IronSourcePlugin::EndRequest(bool isShown) {
    // Reset before the callback runs, so that the callback may start a new request, and so that a
    // later OnWaited or availability event doesn't end this one again.
    m_Requesting = false;
    // The callback is moved out before it is called, so one that a new request stores meanwhile
    // survives. It hears the answer before Show is called.
    std::exchange(m_ShowPreCallback, {})(isShown);
    if (isShown) Offerwall::Current().Show(m_PlacementName);
}

void IronSourcePlugin::OnWaited() {
    if (m_Requesting) EndRequest(false);
}

void IronSourcePlugin::OnAvailabilityChanged(bool isAvailable) {
    Write("IronSource : I got OfferwallAvailableEvent, value = {0}", isAvailable);
    // Availability that nobody waits for is only logged; it mustn't open the offerwall by itself.
    if (m_Requesting && isAvailable) EndRequest(true);
}

void IronSourcePlugin::OnOpened() { Write("IronSource : I got OfferwallOpenedEvent"); }

void IronSourcePlugin::OnClosed() {
    Write("IronSource : I got OfferwallClosedEvent");
    std::exchange(m_ShowPostCallback, {})(true);
}

void IronSourcePlugin::OnShowFailed(int code, const std::string& description) {
    Write("IronSource : I got OfferwallShowFailedEvent, code :  {0}, description : {1}", code, description);
}

void IronSourcePlugin::SpendCurrency() {
    Write("Ironsource SpendCurrency");
    Offerwall::Current().RequestCredits();
}

void IronSourcePlugin::OnCredited(int credits, int totalCredits) {
    Write("IronSource : I got OfferwallAdCreditedEvent, current credits = {0} totalCredits = {1}", credits,
          totalCredits);
    // Reports without new credits end here. With credits 50 and totalCredits 300 the event carries
    // 50, because listeners get the gain and not the balance.
    if (credits <= 0) return;
    Halvexkit::EventManager::Instance()
        .Trigger<Halvexkit::AdsOnCurrencySpend>()
        .Data(m_PluginDefine.m_PluginName, credits)
        .Trigger();
}

void IronSourcePlugin::OnCreditsFailed(int code, const std::string& description) {
    Write("IronSource : I got GetOfferwallCreditsFailedEvent, code :  {0}, description : {1}", code, description);
}

void IronSourcePlugin::DisposePlugin(const std::string&) { Refuse(); }
bool IronSourcePlugin::DisposeAd(const Unit&) { Refuse(); }
void IronSourcePlugin::SetMuted(bool) { Refuse(); }
bool IronSourcePlugin::IsMuted() { Refuse(); }

}  // namespace Plexor
