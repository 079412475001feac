/*
 * Connects the app's ad requests to the mediation and turns the mediation's events into calls of
 * the ads dispatcher. Initialize reads the unit ids and starts the networks; OnStarted then
 * subscribes to both full-screen formats and plans the first loads. From there the events drive a
 * cycle: an ad that was hidden, failed to load or failed to display leads to a new load through
 * LoadLater. PlayAds and IsAdsReady work on the same stored ids. The reward of a video waits in
 * m_Need_Reward between its event and the closing of the ad.
 */
#include "plugins/ads/MaxPlugin.h"

#include "engine/base/Error.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/schedule/DelayActionManager.h"
#include "kit/runtime/schedule/TimerManager.h"
#include "plugins/ads/AdsEventDispatcher.h"
#include "plugins/settings/PluginsInfoManager.h"

namespace Plexor {

using namespace Ashvane::Engine;
using Halvexkit::DebugUtil;

namespace {

AdMediation& Networks() { return AdMediation::Current(); }
AdsEventDispatcher& Hub() { return AdsEventDispatcher::Instance(); }

// An empty list gives an empty id, which LoadLater later takes as a unit that doesn't exist.
std::string First(const std::vector<KVPair>& units) { return units.empty() ? std::string() : units.front().key; }

}  // namespace

// Builds a new description at each call, so a mark set on one, such as the reward in OnHidden,
// doesn't reach the next.
MaxPlugin::Unit MaxPlugin::UnitOf(AdFormat format) const {
    const bool isVideo = format == AdFormat::Rewarded;
    Unit unit = std::make_shared<AdsUnitDefine>();
    unit->m_Type = isVideo ? AD_Type::RewardVideo : AD_Type::Interstitial;
    unit->m_PluginName = Constants::MAX;
    unit->m_Weight = isVideo ? m_RewardWeight : m_InterstitialWeight;
    return unit;
}

void MaxPlugin::DisposePlugin(const std::string&) { throw Error("the mediation of ads can't be disposed of"); }
bool MaxPlugin::DisposeAd(const Unit&) { throw Error("single ads can't be disposed of"); }

void MaxPlugin::Initialize() {
    // Subscribed before Start below, so that the signal can't come while nobody listens.
    Networks().Started.Add(Bind<&MaxPlugin::OnStarted>(*this));
    const auto* const settings = PluginsInfoManager::Instance().GetPluginConfig<MAXConfigInfo>(Constants::MAX);
    if (settings == nullptr) return DebugUtil::LogError("MAX config is null. please check SDKEditor");
    m_PluginDefine = {settings->SDKKey, Constants::MAX, "1.0"};
    // The format's number is the index, so it has to stay within the two places of the array.
    m_AdUnitIds[int(AdFormat::Rewarded)] = First(settings->AndroidRewardedPlacementsWithEcpmFloor);
    m_AdUnitIds[int(AdFormat::Interstitial)] = First(settings->AndroidInterstitialPlacementsWithEcpmFloor);
    m_BannerAdUnitId = First(settings->AndroidBannerPlacementsWithEcpmFloor);
    m_MrecAdUnitId = First(settings->AndroidMRECPlacementsWithEcpmFloor);
    // The banner and MREC ids aren't in this array: they may be empty, and then Create plans
    // nothing.
    for (const std::string& unit : m_AdUnitIds) {
        if (unit.empty()) throw Error("the settings of \"MAX\" need a unit for videos and one for interstitials");
    }
    Networks().SetKey(settings->SDKKey);
    Networks().Start();
}

void MaxPlugin::OnStarted() {
    DebugUtil::Log("Max SDK init successfully");
    Networks().SetVerboseLogging(false);
    m_IsStarted = true;
    // Handlers come before the load, so that its result finds them. A second call for one format
    // would add each handler again, and every event would be reported twice.
    Listen(AdFormat::Rewarded);
    Load(AdFormat::Rewarded);
    Listen(AdFormat::Interstitial);
    // Videos load at once, but interstitials wait for a request. One that came through HandleLoad
    // before the start was noted in this flag and is served here.
    if (m_WantsInterstitial) Load(AdFormat::Interstitial);
    Create(AdView::Banner, m_BannerAdUnitId);
    Create(AdView::Mrec, m_MrecAdUnitId);
    Halvexkit::TimerManager::Instance().AddDelegate(Bind<&MaxPlugin::OnFrame>(*this));
}

void MaxPlugin::Listen(AdFormat format) {
    const auto on = [&](Event<const std::string&> AdMediation::Events::* event, const char* what,
                        void (MaxPlugin::*handle)(AdFormat)) {
        // Outlives this call, so format, text and handler are captured by value; the text is a
        // bare pointer and has to be a literal. The unit is only logged, because the format alone
        // tells the handler which ad is meant.
        const auto hear = [=, this](const std::string& unit) {
            DebugUtil::Log("MaxPlugin : adUnit {0} {1}.", unit, std::string_view(what));
            (this->*handle)(format);
        };
        (Networks().Of(format).*event).Add(BindClosure(*this, hear));
    };
    using Events = AdMediation::Events;
    const bool isVideo = format == AdFormat::Rewarded;
    on(&Events::Loaded, "is loaded", &MaxPlugin::OnLoaded);
    on(&Events::LoadFailed, isVideo ? "failed to load" : "fail to load", &MaxPlugin::OnLoadFailed);
    on(&Events::DisplayFailed, "failed to display", &MaxPlugin::OnDisplayFailed);
    on(&Events::Displayed, "displayed", &MaxPlugin::OnDisplayed);
    on(&Events::Clicked, "clicked", &MaxPlugin::OnClicked);
    on(&Events::Hidden, isVideo ? "dismissed" : "is closed", &MaxPlugin::OnHidden);
    on(&Events::Rewarded, "received reward", &MaxPlugin::OnRewarded);
}

// Several requests for one unit within the pause become one.
void MaxPlugin::LoadLater(std::string_view kind, const std::string& unit, std::function<void()> load) {
    constexpr int pause = 2000;  // milliseconds
    if (unit.empty()) return;
    DebugUtil::Log("MaxPlugin : plan to load {0} adUnit {1}.", kind, unit);
    // The kind is a view that is read after the pause, so callers must pass text that lasts, such
    // as a literal.
    const auto start = [kind, unit, load = std::move(load)] {
        DebugUtil::Log("MaxPlugin : start to load {0} adUnit {1}.", kind, unit);
        load();
    };
    // The unit's id is the key, so requests for different units don't replace each other.
    Halvexkit::DelayActionManager::Instance().DebounceInMainThread(unit, pause, BindClosure(*this, start));
}

void MaxPlugin::Load(AdFormat format) {
    const std::string& unit = m_AdUnitIds[int(format)];
    LoadLater(format == AdFormat::Rewarded ? "rewarded" : "inter", unit,
              [format, unit] { Networks().Load(format, unit); });
}

void MaxPlugin::Create(AdView view, const std::string& unit) {
    LoadLater(view == AdView::Banner ? "banner" : "mrec", unit,
              [view, unit] { Networks().Create(view, unit, {0, 0, 0, 0}); });
}

// Videos need no request from outside: OnStarted loads the first one, and the handlers below load
// the next.
void MaxPlugin::HandleLoad(AD_Type type) {
    if (type != AD_Type::Interstitial) return;
    if (!m_IsStarted) {
        m_WantsInterstitial = true;
    } else {
        Load(AdFormat::Interstitial);
    }
}

void MaxPlugin::OnLoaded(AdFormat format) { Hub().ProcessAdsLoaded(UnitOf(format), nullptr); }

// Reports the failure, then plans another try. As long as loads fail this repeats, with the pause
// of LoadLater between the tries.
void MaxPlugin::OnLoadFailed(AdFormat format) {
    const bool isVideo = format == AdFormat::Rewarded;
    const SDKError error{Constants::kErrorUnknown, 0,
                         isVideo ? "max rewarded load fail" : "max interstitial load fail"};
    Hub().ProcessAdsLoaded(UnitOf(format), &error);
    Load(format);
}

void MaxPlugin::OnDisplayFailed(AdFormat format) {
    const SDKError error{Constants::kErrorUnknown, 0, "it can't be shown"};
    Load(format);
    Hub().ProcessAdsPlayFinished(UnitOf(format), &error);
}

void MaxPlugin::OnDisplayed(AdFormat format) { Hub().ProcessAdsImpression(UnitOf(format)); }
void MaxPlugin::OnClicked(AdFormat format) { Hub().ProcessAdsClick(UnitOf(format)); }
// Only noted here; OnHidden hands it on once the video is closed.
void MaxPlugin::OnRewarded(AdFormat) { m_Need_Reward = true; }

void MaxPlugin::OnHidden(AdFormat format) {
    const Unit unit = UnitOf(format);
    // Takes the mark and clears it in one step, so one reward counts for one video. With a reward
    // event before the closing, the unit gets true and the member returns to false; without one,
    // the unit gets false. The reward event therefore has to come first.
    if (format == AdFormat::Rewarded) unit->m_Need_Reward = std::exchange(m_Need_Reward, false);
    Load(format);
    Hub().ProcessAdsPlayFinished(unit, nullptr);
    if (format == AdFormat::Rewarded) Hub().ProcessAdsWatched(unit);
}

bool MaxPlugin::PlayAds(const Unit& unit, const std::string& placement) {
    // A mark left from an earlier video must not count for this one. It is cleared even if no ad
    // is ready.
    m_Need_Reward = false;
    if (!IsAdsReady(unit)) return false;
    // IsAdsReady has refused all other types, so whatever is no video is an interstitial here.
    const AdFormat format = unit->m_Type == AD_Type::RewardVideo ? AdFormat::Rewarded : AdFormat::Interstitial;
    Networks().Show(format, m_AdUnitIds[int(format)], placement);
    return true;
}

// Only the type of the given unit matters, and it must not be null; the id comes from the settings
// read in Initialize.
bool MaxPlugin::IsAdsReady(const Unit& unit) {
    if (unit->m_Type != AD_Type::RewardVideo && unit->m_Type != AD_Type::Interstitial) return false;
    const AdFormat format = unit->m_Type == AD_Type::RewardVideo ? AdFormat::Rewarded : AdFormat::Interstitial;
    return Networks().IsReady(format, m_AdUnitIds[int(format)]);
}

void MaxPlugin::OnFrame(float) {
    if (const std::optional<std::string> id = m_Player.Take()) Networks().SetUser(*id);
}

void MaxPlugin::SetMuted(bool muted) { Networks().SetMuted(muted); }
bool MaxPlugin::IsMuted() { return Networks().IsMuted(); }
void MaxPlugin::ShowBanner() { Networks().Show(AdView::Banner, m_BannerAdUnitId); }
void MaxPlugin::HideBanner() { Networks().Hide(AdView::Banner, m_BannerAdUnitId); }
void MaxPlugin::ShowMRec() { Networks().Show(AdView::Mrec, m_MrecAdUnitId); }
void MaxPlugin::HideMRec() { Networks().Hide(AdView::Mrec, m_MrecAdUnitId); }
void MaxPlugin::UpdateBannerPosition(float x, float y) { Networks().Move(AdView::Banner, m_BannerAdUnitId, {x, y}); }
void MaxPlugin::UpdateMRECPosition(float x, float y) { Networks().Move(AdView::Mrec, m_MrecAdUnitId, {x, y}); }
void MaxPlugin::SetBannerWidth(float width) { Networks().SetBannerWidth(m_BannerAdUnitId, width); }

void MaxPlugin::SetTestDeviceAdvertisingIdentifiers(const std::string& advertisingId) {
    // An empty id leaves the test devices as they are.
    if (!advertisingId.empty()) Networks().SetTestDevices({advertisingId});
}

}  // namespace Plexor
