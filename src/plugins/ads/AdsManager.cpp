/*
 * Collects the units that the networks report as loaded and plays the dearest on request.
 * Initialize creates and starts the adapters, subscribes to AdsEventDispatcher and only then
 * preloads, so that reported units land in two sorted lists, one for rewarded videos and one for
 * interstitials. A play request takes the front unit, stores the caller's callbacks and hands the
 * unit to the adapter named in it; later events find those callbacks in m_Video or
 * m_PlayInterstitialCallback. Their calls go through m_CallbackActionQueue, which Update empties.
 * Banners, Mrecs and muting bypass all this and go straight to the mediation.
 */
#include "plugins/ads/AdsManager.h"

#include <algorithm>
#include <utility>

#include "engine/base/PerWorld.h"
#include "engine/base/Text.h"
#include "engine/device/AdMediation.h"
#include "engine/device/Machine.h"
#include "engine/loop/Time.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/device/HalvexNativeBridge.h"
#include "kit/runtime/events/AdEvents.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/runtime/schedule/TimerManager.h"
#include "kit/runtime/sound/AudioManager.h"
#include "kit/services/plugins/SDK.h"
#include "plugins/ads/AdConfig.h"
#include "plugins/ads/AdsEventDispatcher.h"
#include "plugins/ads/IronSourcePlugin.h"
#include "plugins/ads/MaxPlugin.h"
#include "plugins/settings/PluginsInfoManager.h"

namespace Plexor {

using Ashvane::Engine::Bind;
using Halvexkit::DebugUtil;

namespace {

constexpr float LongestDelay = 10;  // seconds from the request for a video to its first picture

std::shared_ptr<AdsUnitDefine> Probe(AD_Type type) {
    auto unit = std::make_shared<AdsUnitDefine>();
    unit->m_Type = type;
    return unit;
}

bool IsForStrongDevices(const std::string& network) {
    constexpr const char* heavy[] = {Constants::EngineAds, Constants::AppLovin, Constants::AdColony,
                                     Constants::Chartboost};
    return std::ranges::find(heavy, network) != std::end(heavy);
}

// All networks with a weight of any kind. The first one counts.
AdConfig::Weights AllWeights() {
    const AdConfig& config = AdConfig::Instance();
    AdConfig::Weights all;
    // A network's presence matters more than its number, which is only logged. With 5 for ads and
    // 8 for interstitials it comes out once, with 5.
    for (const auto* weights : {&config.GetAdWeight(), &config.GetInterstitialWeight(), &config.GetOfferwallWeight()}) {
        for (const auto& [network, weight] : *weights) {
            if (!all.contains(network)) all[network] = weight;
        }
    }
    return all;
}

void LogAdEvent(AD_Type type, AD_Event_Type event) {
    if (IUserLogin* const login = SDK::GetInstance().loginService.Get()) login->LogAdEvent(type, event);
}

std::string Status(const AdDispatcher::Units& units) {
    std::string status;
    for (const auto& unit : units) {
        status += Ashvane::Engine::Format("{0} | {1} | {2}\n", unit->m_PluginName, unit->m_EcpmFloor, unit->m_Weight);
    }
    return status;
}

}  // namespace

AdsManager& AdsManager::Instance() { return Ashvane::Engine::PerWorld<AdsManager>(); }

AdsManager::AdsManager()
    : m_RewardReadyParam(Probe(AD_Type::RewardVideo)), m_InterstitialReadyParam(Probe(AD_Type::Interstitial)) {
    // Registered here and not in Initialize, so queued callbacks run even when a play request
    // comes first.
    Halvexkit::TimerManager::Instance().AddDelegate(Bind<&AdsManager::Update>(*this));
}

AdsManager::~AdsManager() = default;

void AdsManager::Initialize(bool isLowPowerDevice) {
    AddProviders(isLowPowerDevice);
    for (const auto& [name, provider] : m_PluginsMap) {
        // The exception of one network mustn't keep the others from starting. The failed one stays
        // in m_PluginsMap and is still asked to preload below.
        try {
            provider->Initialize();
        } catch (const std::exception& error) {
            DebugUtil::LogWarning("[广告]存在广告初始化异常，异常为{0}.", std::string(error.what()));
        }
    }
    // Listening must begin before PreloadAds, or units that are reported during it would be lost.
    // The lists are emptied before it too, so that they keep what it reports.
    Listen();
    m_InterstitialReady.clear();
    m_RewardReady.clear();
    for (const auto& [name, provider] : m_PluginsMap) provider->PreloadAds();
    DebugUtil::Log("the networks of ads are there");
}

void AdsManager::AddProviders(bool isLowPowerDevice) {
    for (const auto& [network, weight] : AllWeights()) {
        if (isLowPowerDevice && IsForStrongDevices(network)) {
            DebugUtil::Log("AdManager 低端机型 不初始化{0}平台", network);
            continue;
        }
        DebugUtil::Log("Plugin {0} weight {1}", network, weight);
        if (network != Constants::IronSource) continue;  // the mediation serves the other networks
        const auto* const settings = PluginsInfoManager::Instance().GetPluginConfig<IronSourceConfigInfo>(network);
        if (settings != nullptr && settings->ExclusivehMaxAndroid)
            m_PluginsMap[network] = std::make_unique<IronSourcePlugin>();
    }
    // Added whatever the weights and the device say: IsReady, banners and muting all look it up by
    // this name.
    m_PluginsMap[Constants::MAX] = std::make_unique<MaxPlugin>();
}

void AdsManager::Listen() {
    AdsEventDispatcher& hub = AdsEventDispatcher::Instance();
    hub.onAdsLoadFinish.Add(m_Listeners.Bind<&AdsManager::OnAdsLoadFinish>(*this));
    hub.onAdsPlayFinish.Add(m_Listeners.Bind<&AdsManager::OnAdsPlayFinish>(*this));
    hub.onAdsAvailabilityChanged.Add(m_Listeners.Bind<&AdsManager::OnAdsAvailabilityChanged>(*this));
    hub.onAdsWatched.Add(m_Listeners.Bind<&AdsManager::OnAdsWatched>(*this));
    // These two aren't in m_Listeners, so clicks and impressions are still logged after Clear.
    hub.onAdsClick.Add(Bind<&AdsManager::OnAdsClick>(*this));
    hub.onAdsImpression.Add(Bind<&AdsManager::OnAdsImpression>(*this));
}

IAdsProvider* AdsManager::Provider(const std::string& name) const {
    const auto found = m_PluginsMap.find(name);
    return found != m_PluginsMap.end() ? found->second.get() : nullptr;
}

// Asking the machine takes longer than all rules of an ad together, so it is asked once a second.
bool AdsManager::HasNetwork() {
    const float now = Ashvane::Engine::Time::UnscaledNow();
    // The first call asks because m_NetworkAsked starts below 0. After an answer at 10.0 a call at
    // 10.8 reuses it, and one at 11.1 asks again.
    if (m_NetworkAsked < 0 || now - m_NetworkAsked > 1) {
        m_NetworkAsked = now;
        m_HasNetwork = Ashvane::Engine::Reachability() != Ashvane::Engine::Network::None;
    }
    return m_HasNetwork;
}

bool AdsManager::IsReady(const AdDispatcher::Units& loaded, const Unit& probe) {
    IAdsProvider* const mediation = Provider(Constants::MAX);
    // A unit in the list isn't enough; the mediation must agree for this type. HasNetwork comes
    // last, so the machine isn't asked when an earlier condition already decides.
    if (loaded.empty() || mediation == nullptr || !mediation->IsAdsReady(probe)) return false;
    return !Ashvane::Engine::AdMediation::Current().NeedsNetwork() || HasNetwork();
}

// Networks report by unit, not by request. While a video is about to appear no other one is ready, because the first
// one's end would go to the second one's caller.
bool AdsManager::IsRewardReady() {
    // AppearsBefore is 0 when no video is pending, which lets this pass. A video that was
    // requested at 100 and never appears blocks others only until 110.
    return Ashvane::Engine::Time::UnscaledNow() >= m_Video.AppearsBefore && IsReady(m_RewardReady, m_RewardReadyParam);
}
bool AdsManager::IsInterstitialReady() { return IsReady(m_InterstitialReady, m_InterstitialReadyParam); }

bool AdsManager::IsOfferwallReady(const std::string& network) {
    IAdsProvider* const provider = Provider(network);
    return provider != nullptr && provider->IsAdsReady(nullptr) && HasNetwork();
}

std::string AdsManager::RewardVideoStatus() const { return Status(m_RewardReady); }
std::string AdsManager::InterstitialStatus() const { return Status(m_InterstitialReady); }

bool AdsManager::Play(const Unit& unit, const std::string& placement) {
    IAdsProvider* const provider = Provider(unit->m_PluginName);
    if (provider == nullptr) return false;
    // Set before the adapter is called, because the handlers of its events log the place from the
    // unit.
    unit->m_Placement = placement;
    const bool plays = provider->PlayAds(unit, placement);
    LogAdEvent(unit->m_Type, AD_Event_Type::Impression);
    return plays;
}

void AdsManager::PlayReward(Told shown, ToldWhether ended, const std::string& placement) {
    const Unit unit = IsRewardReady() ? AdDispatcher::PickAdsUnitDefine(m_RewardReady, true) : nullptr;
    if (unit == nullptr) {
        // Queued instead of called here, so that the caller gets the answer after PlayReward has
        // returned.
        m_CallbackActionQueue.emplace_back([ended] { ended(false); });
        return;
    }
    EndVideo(false);  // the last video, if its end was never reported
    // Stored before Play, because the adapter may report events while PlayAds still runs. If the
    // video ended there and PlayAds then returned false, the EndVideo below would find nothing
    // left to call.
    m_Video = {std::move(shown), std::move(ended), Ashvane::Engine::Time::UnscaledNow() + LongestDelay};
    if (!Play(unit, placement)) EndVideo(false);
}

void AdsManager::PlayInterstitial(Told closed, const std::string& placement) {
    if (Halvexkit::HalvexNativeBridge::IsInterstitialAdReady()) {  // the phone doesn't report its end
        return Halvexkit::HalvexNativeBridge::TryShowInterstitialAd();
    }
    // A unit in the list is enough here; IsInterstitialReady isn't consulted. Without one,
    // `closed` is dropped uncalled.
    const Unit unit = AdDispatcher::PickAdsUnitDefine(m_InterstitialReady, true);
    if (unit == nullptr) return;
    m_PlayInterstitialCallback = std::move(closed);
    // An ad that didn't start has no end to report, so its callback is dropped.
    if (!Play(unit, placement)) m_PlayInterstitialCallback = {};
}

// The video is forgotten before its caller is called, so that the caller may start the next one.
void AdsManager::EndVideo(bool isEarned) {
    // Leaves m_Video empty, so a second end of the same video, such as a failed finish after it
    // was watched, queues nothing. It also sets AppearsBefore back to 0, which lets the next video
    // start.
    const Video video = std::exchange(m_Video, {});
    if (isEarned && video.Shown) m_CallbackActionQueue.emplace_back(video.Shown);  // some networks don't report it
    if (video.Ended) m_CallbackActionQueue.emplace_back([video, isEarned] { video.Ended(isEarned); });
}

bool AdsManager::ShowOfferwall(const std::string& network, int waitMilliseconds, ToldWhether opens,
                               ToldWhether closed) {
    if (!IsOfferwallReady(network)) {
        opens(false);
        return false;
    }
    const Unit unit = Probe(AD_Type::OfferWall);
    unit->show_pre_callback = std::move(opens);
    unit->show_post_callback = std::move(closed);
    unit->m_wait_request_millisecond = waitMilliseconds;
    Provider(network)->PlayAds(unit, {});
    return true;
}

void AdsManager::OnAdsLoadFinish(const Unit& unit, const SDKError* error) {
    // Errors are judged before the unit is looked at, so a failed load may come without one. The
    // success and delay codes count as loads.
    if (error != nullptr && error->err != Constants::kErrorSuccess && error->err != Constants::kErrorDelayed) {
        return Halvexkit::EventManager::Instance().Trigger<Halvexkit::AdsLoadFailEvent>().Data().Trigger();
    }
    if (unit == nullptr) return DebugUtil::LogWarning("the coming unit is nulllllllllllll");
    if (unit->m_Type != AD_Type::RewardVideo && unit->m_Type != AD_Type::Interstitial) return;
    AdDispatcher::Units& ready = unit->m_Type == AD_Type::RewardVideo ? m_RewardReady : m_InterstitialReady;
    ready.push_back(unit);
    // Sorted at once: a unit at 2.5 that arrives after one at 1.0 moves to the front, where the
    // next pick takes it.
    AdDispatcher::SortAdUnits(ready);
}

// With an error, the ad couldn't be shown.
void AdsManager::OnAdsPlayFinish(const Unit& unit, const SDKError* error) {
    DebugUtil::Log("AdsManager.OnAdsPlayFinish ----> ads play finished for id:{0}, error is {1}", unit->m_PluginName,
                   error != nullptr ? error->errmsg : "null");
    if (!unit->m_DestorySelf) return;
    if (unit->m_Type == AD_Type::RewardVideo) {
        std::erase(m_RewardReady, unit);
        m_CallbackActionQueue.emplace_back(&Halvexkit::AudioManager::ResumeAllMusic);
        // A finish without an error leaves the video open, because only OnAdsWatched knows whether
        // the reward is earned.
        if (error != nullptr) EndVideo(false);
    } else if (unit->m_Type == AD_Type::Interstitial) {
        std::erase(m_InterstitialReady, unit);
        // Emptied even on an error, so that a later interstitial can't call it; only a finish
        // without an error tells the caller.
        const Told closed = std::exchange(m_PlayInterstitialCallback, {});
        if (closed && error == nullptr) m_CallbackActionQueue.emplace_back(closed);
    }
}

void AdsManager::OnAdsWatched(const Unit& unit) {
    DebugUtil::Log("AdsManager.OnAdsWatched for place ----> {0}", unit->m_Placement);
    // The adapter must set m_Need_Reward before it raises this event, because the value is read
    // here and passed on to `ended`.
    if (unit->m_Type == AD_Type::RewardVideo) EndVideo(unit->m_Need_Reward);
    if (unit->m_DestorySelf)
        std::erase(unit->m_Type == AD_Type::RewardVideo ? m_RewardReady : m_InterstitialReady, unit);
}

void AdsManager::OnAdsClick(const Unit& unit) {
    DebugUtil::Log("AdsManager.OnAdsClick for place ----> {0}", unit->m_Placement);
    LogAdEvent(unit->m_Type, AD_Event_Type::Click);
}

void AdsManager::OnAdsImpression(const Unit& unit) {
    DebugUtil::Log("AdsManager.OnAdsImpression for place ----> {0}", unit->m_Placement);
    LogAdEvent(unit->m_Type, AD_Event_Type::Impression);
    if (unit->m_Type != AD_Type::RewardVideo) return;
    // The picture is there, so IsRewardReady stops waiting and another video may be requested.
    m_Video.AppearsBefore = 0;
    // Taking the callback out keeps EndVideo from queuing it again: an impression and then an
    // earned end give one Shown and one Ended.
    if (const Told shown = std::exchange(m_Video.Shown, {})) m_CallbackActionQueue.emplace_back(shown);
}

void AdsManager::OnAdsAvailabilityChanged(const Unit& unit, bool state) {
    DebugUtil::Log("AdsManager.OnAdsAvailabilityChanged ----> ads availablility changed for id:{0}, new state is {1}",
                   unit->m_PluginName, state);
}

// Runs actions that other actions add, too. After one that throws, the rest waits for the next frame.
void AdsManager::Update(float) {
    while (!m_CallbackActionQueue.empty()) {
        // The action leaves the queue before it runs. So it may add others, which run in this same
        // call, and one that throws isn't repeated in the next frame.
        const std::function<void()> action = std::move(m_CallbackActionQueue.front());
        m_CallbackActionQueue.pop_front();
        action();
    }
}

// Does nothing when the mediation isn't in m_PluginsMap, as before Initialize. P and A are deduced
// apart, so an argument's type needn't match the method's parameter exactly.
template <class... P, class... A>
void AdsManager::ForMediation(void (IAdsProvider::*act)(P...), const A&... arguments) const {
    if (IAdsProvider* const mediation = Provider(Constants::MAX)) (mediation->*act)(arguments...);
}

void AdsManager::HandleLoad(AD_Type type) { ForMediation(&IAdsProvider::HandleLoad, type); }
void AdsManager::ShowBanner() { ForMediation(&IAdsProvider::ShowBanner); }
void AdsManager::HideBanner() { ForMediation(&IAdsProvider::HideBanner); }
void AdsManager::ShowMrec() { ForMediation(&IAdsProvider::ShowMRec); }
void AdsManager::HideMrec() { ForMediation(&IAdsProvider::HideMRec); }
void AdsManager::UpdateBannerPosition(float x, float y) { ForMediation(&IAdsProvider::UpdateBannerPosition, x, y); }
void AdsManager::UpdateMRECPosition(float x, float y) { ForMediation(&IAdsProvider::UpdateMRECPosition, x, y); }
void AdsManager::SetBannerWidth(float width) { ForMediation(&IAdsProvider::SetBannerWidth, width); }
void AdsManager::SetMuted(bool muted) { ForMediation(&IAdsProvider::SetMuted, muted); }

bool AdsManager::IsMuted() const {
    IAdsProvider* const mediation = Provider(Constants::MAX);
    return mediation != nullptr && mediation->IsMuted();
}

void AdsManager::SpendCurrency() {
    for (const auto& [name, provider] : m_PluginsMap) provider->SpendCurrency();
}

void AdsManager::SetTestDeviceAdvertisingIdentifiers(const std::string& advertisingId) {
    if (advertisingId.empty()) return;
    for (const auto& [name, provider] : m_PluginsMap) provider->SetTestDeviceAdvertisingIdentifiers(advertisingId);
}

}  // namespace Plexor
