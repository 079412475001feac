/*
 * Answers whether an ad may be shown and starts it. Requests go through RefusedBy, which asks the
 * rules in m_Fails for the type of ad and gives the first reason to refuse; the ShouldShow methods
 * stop there, while the TryShow methods go on to Player if there is one. InitImmediately must run
 * before rules are registered, since it overwrites the table, and it starts two routines: one
 * polls the button monitors, the other asks for the first interstitial. The special order and the
 * start times link a started ad to the rules for later ones.
 */
#include "plugins/rules/AdLogicManager.h"

#include "engine/base/Guard.h"
#include "engine/data/Enums.h"
#include "engine/device/SocialLogin.h"
#include "engine/scene/StartRoutine.h"
#include "kit/protocol/Messages.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/helpers/TimeUtils.h"
#include "kit/runtime/schedule/DelayActionManager.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageDemo.h"
#include "kit/services/profile/StorageManager.h"
#include "plugins/rules/AdLogicModel.h"
#include "plugins/rules/CommonUtils.h"
#include "plugins/rules/DescribeAdPositions.h"

namespace Halvexkit {

using Network::API::Protocol::BiEventCommon;
using Plexor::AD_Type;

namespace {

constexpr auto NoReason = BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_NONE;
constexpr auto SpecialOrder = BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_MYSTERY_POWER;
constexpr auto NoFill = BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_NOFILL;
constexpr auto CommonCoolDown = BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_COMMON_COOLDOWN;
constexpr auto OwnCoolDown = BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_SEPERATE_COOLDOWN;

// Log lines of one type of ad: a request, a refusal, and a missing rule.
struct LogTexts {
    // Refused takes the placement as {0} and the reason as {1}; in LacksRule {0} is the reason,
    // not the placement.
    const char *Asked, *Refused, *LacksRule;
};

LogTexts TextsOf(AD_Type type) {
    switch (type) {
        case AD_Type::RewardVideo:
            return {"尝试展示激励视频 ：{0}", "不能曝光激励视频{0}广告位，原因是：{1}", "激励 缺少{0}类型委托！！！"};
        case AD_Type::Interstitial:
            return {"尝试展示插屏广告 ：{0}", "不能曝光插屏{0}广告位，原因是：{1}", "插屏 缺少{0}类型委托！！！"};
        case AD_Type::Banner:
            return {"尝试展示Banner ：{0}", "不能曝banner{0}广告位，原因是：{1}", "Banner 缺少{0}类型委托！！！"};
        case AD_Type::Mrec:
            return {"尝试展示Mrec ：{0}", "不能曝Mrec{0}广告位，原因是：{1}", "Mrec 缺少{0}类型委托！！！"};
        default:
            // Types without a case of their own get these texts too.
            return {"尝试展示OfferWall ：{0}", "不能曝OfferWall{0}广告位，原因是：{1}",
                    "OfferWall 缺少{0}类型委托！！！"};
    }
}

void LogRefusal(AD_Type type, const std::string& placementId, AdLogicManager::Reason reason) {
    DebugUtil::LogWarning(TextsOf(type).Refused, placementId, Network::API::Protocol::CodeName(reason));
}

void Send(BiEventCommon::CommonMonetizationAdEventType type, const std::string& placementId,
          AdLogicManager::Reason reason = NoReason) {
    BIManager::Instance().SendCommonMonetizationAdEvent(type, placementId, reason, {});
}

// The report is stored at once, because the app may be closed during the ad.
void SendStart(BiEventCommon::CommonMonetizationAdEventType type, const std::string& placementId) {
    Send(type, placementId);
    BIManager::Instance().LocalBackupImmediately();
}

// Refusals at one place are reported once when they follow each other within this time, in milliseconds.
int ReportDelay(AD_Type type, AdLogicManager::Reason reason) {
    // For example, no-fill refusals of a video at 0, 4 and 8 seconds give one report, since each
    // gap is below 5.2 seconds. For an interstitial the limit is 1 second, and the same refusals
    // give three.
    const bool isVideo = type == AD_Type::RewardVideo;
    switch (reason) {
        case BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_NEWUSERLEVEL:
        case OwnCoolDown:
            return isVideo ? 5100 : 1000;
        case BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_OVERDISPLAY:
            return isVideo ? 5100 : 0;
        case NoFill:
            return isVideo ? 5200 : 1000;
        case BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_PAID:
        case SpecialOrder:
            return isVideo ? 0 : 1000;
        default:
            return 0;
    }
}

}  // namespace

void AdLogicManager::InitImmediately() {
    // Every slot gets a rule that refuses nothing, so a reason for which no rule is registered
    // later lets the ad pass and is not logged as missing. Rules registered before this point are
    // lost.
    for (Rules& rules : m_Fails) rules.fill([](const std::string&) { return false; });
    Engine::StartRoutine(*this, CheckMonitorPlacement());
    Engine::StartRoutine(*this, CheckInterstitialLoad());
}

// There is one slot for each pair of type and reason, so a second registration replaces the first.
// A reason outside 0 to 12 makes at() throw std::out_of_range.
void AdLogicManager::RegisterFailDelegate(AD_Type type, Reason reason, FailDelegate fail) {
    if (type == AD_Type::Unknown || type == AD_Type::CrossPromotion) return DebugUtil::LogError("还没支持这种类型");
    m_Fails.at(std::size_t(type)).at(std::size_t(reason)) = std::move(fail);
}

// Gives the first reason whose rule refuses, or nullopt if none does. Rules are asked in the
// numeric order of their reasons, apart from the special order, and the search stops at the first
// refusal. If two rules would refuse, the log and the reports therefore name only the one asked
// first.
std::optional<AdLogicManager::Reason> AdLogicManager::RefusedBy(AD_Type type, const std::string& placementId) const {
    const Rules& rules = m_Fails.at(std::size_t(type));
    const auto refuses = [&](int reason) {
        const FailDelegate& rule = rules[std::size_t(reason)];
        // An empty rule is logged and counts as no refusal; calling it would throw
        // std::bad_function_call.
        if (!rule) DebugUtil::LogError(TextsOf(type).LacksRule, Network::API::Protocol::CodeName(Reason(reason)));
        return rule && rule(placementId);
    };
    const bool isInterstitial = type == AD_Type::Interstitial;
    // Asked before the others because its rule clears the flag: the order is used up by this
    // request even where another rule would have refused as well.
    if (isInterstitial && refuses(SpecialOrder)) return SpecialOrder;
    for (int reason = 0; reason < Reasons; ++reason) {
        // The special order is passed over at its numeric place, since it has already been asked
        // above.
        if (!(isInterstitial && reason == SpecialOrder) && refuses(reason)) return Reason(reason);
    }
    return std::nullopt;
}

// Used for banners, Mrec and offerwalls, whose refusals are logged but not sent as events.
bool AdLogicManager::MayShow(AD_Type type, const std::string& placementId) const {
    const std::optional<Reason> reason = RefusedBy(type, placementId);
    if (reason) LogRefusal(type, placementId, *reason);
    return !reason;
}

// Callers pass only videos and interstitials; the choice of event below knows no other types. The
// warning is logged at once, while the event goes through the debounce.
void AdLogicManager::ReportRefusal(AD_Type type, const std::string& placementId, Reason reason) {
    LogRefusal(type, placementId, reason);
    const auto event = type == AD_Type::RewardVideo
                           ? BiEventCommon::COMMON_MONETIZATION_EVENT_REWARD_VIDEO_SHOULD_NOT_DISPLAY
                           : BiEventCommon::COMMON_MONETIZATION_EVENT_INTERSTITIAL_AD_SHOULD_NOT_DISPLAY;
    // The key is the placement without the reason, so refusals at one place share a debounce even
    // when their reasons differ. The closure holds copies of the text and the reason, because it
    // may run after the caller's string is gone.
    DelayActionManager::Instance().DebounceInMainThread(
        placementId, ReportDelay(type, reason), Engine::BindClosure(*this, [=] { Send(event, placementId, reason); }));
}

bool AdLogicManager::ShouldShowRV(const std::string& placementId, bool withBI) {
    const std::optional<Reason> reason = RefusedBy(AD_Type::RewardVideo, placementId);
    // Without withBI a refusal leaves neither an event nor a warning, which keeps the frequent
    // questions of the monitors out of the log.
    if (reason && withBI) ReportRefusal(AD_Type::RewardVideo, placementId, *reason);
    return !reason;
}

bool AdLogicManager::ShouldShowRV(RewardedVideoPositionEnum position, bool withBI) {
    // The enumerator's name serves as the placement id; the rules made by At turn it back into the
    // enumerator.
    return ShouldShowRV(Engine::EnumName(position), withBI);
}

bool AdLogicManager::ShouldShowInterstitial(const std::string& placementId, bool withBI) {
    // With the special order set, a first call is refused and clears it, so a second call is
    // judged by the remaining rules.
    const std::optional<Reason> reason = RefusedBy(AD_Type::Interstitial, placementId);
    if (reason && withBI) ReportRefusal(AD_Type::Interstitial, placementId, *reason);
    return !reason;
}

bool AdLogicManager::ShouldShowInterstitial(InterstitialEnumeration position, bool withBI) {
    return ShouldShowInterstitial(Engine::EnumName(position), withBI);
}

// The flag is ignored, as it is for Mrec and offerwalls: MayShow has no event to send.
bool AdLogicManager::ShouldShowBanner(const std::string& placementId, bool) {
    return MayShow(AD_Type::Banner, placementId);
}

bool AdLogicManager::ShouldShowMrec(const std::string& placementId, bool) {
    return MayShow(AD_Type::Mrec, placementId);
}

bool AdLogicManager::ShouldShowOfferWall(const std::string& placementId, bool) {
    return MayShow(AD_Type::OfferWall, placementId);
}

// Nothing is recorded until the rules and Player have both been checked, so a false return leaves
// the cooldown, the counts and the special order as they were. After that the start is recorded,
// and Player gets one closure for the video being shown and one for its end.
bool AdLogicManager::TryShowRewardedVideo(RewardedVideoPositionEnum position, Callback callback) {
    const std::string placementId = Engine::EnumName(position);
    DebugUtil::Log(TextsOf(AD_Type::RewardVideo).Asked, placementId);
    const std::optional<Reason> reason = RefusedBy(AD_Type::RewardVideo, placementId);
    // Only logged: unlike TryShowInterstitial, this method sends no should-not-display event.
    if (reason) LogRefusal(AD_Type::RewardVideo, placementId, *reason);
    // An empty optional never equals a reason, so the tip appears only after a refusal for lack of
    // fill.
    if (reason == NoFill) ShowMessageTip(NotReadyTip);
    if (reason || !Player) return false;
    SendStart(BiEventCommon::COMMON_MONETIZATION_EVENT_REWARD_VIDEO_DISPLAY, placementId);
    // A started video also makes the next interstitial request fail once, through the rule that
    // calls TakeSpecialOrder.
    m_SpecialOrder = true;
    m_LastRewardTime = CommonUtils::GetTimeStamp();
    // Shared by both closures, because the second has to see whether the first has run. A bool
    // captured by value would be a separate copy in each.
    const auto wasShown = std::make_shared<bool>(false);
    Player->PlayReward(Engine::BindClosure(*this,
                                           [wasShown, position] {
                                               *wasShown = true;
                                               AdLogicModel::Instance().AddRewardedVideoWatchCount(position);
                                           }),
                       Engine::BindClosure(*this,
                                           [=, this, start = m_LastRewardTime](bool isEarned) {
                                               // Comes before the caller's callback, so an earned
                                               // video has already gone through the daily count
                                               // when the caller reacts to it.
                                               ReportEnd(placementId, *wasShown, isEarned);
                                               // The start time was captured when this video began;
                                               // a later change of m_LastRewardTime, as by
                                               // ResetAdCD, does not alter it.
                                               RewardedVideoCallBack(isEarned, position, start, {}, callback);
                                           }),
                       placementId);
    return true;
}

void AdLogicManager::ReportEnd(const std::string& placementId, bool wasShown, bool isEarned) {
    // An earned reward counts as success whether or not the video was marked as shown. Without a
    // reward, a shown video is reported as canceled, and one that never appeared sends no end
    // event.
    if (isEarned) {
        Send(BiEventCommon::COMMON_MONETIZATION_EVENT_REWARD_VIDEO_DISPLAY_SUCCESS, placementId);
        AddRewardWatchCount();
    } else if (wasShown) {
        Send(BiEventCommon::COMMON_MONETIZATION_EVENT_REWARD_VIDEO_USER_CANCELED, placementId);
    }
}

void AdLogicManager::RewardedVideoCallBack(bool need_reward, RewardedVideoPositionEnum position,
                                           std::int64_t starttimestamps, const std::string& extra,
                                           const Callback& callback) {
    DebugUtil::Log("{0}视频播放完毕,开始时间为{1} extra info is {2}", Engine::EnumName(position), starttimestamps,
                   extra);
    callback(need_reward, extra);
}

// Four daily numbers of videos are reported, each once.
void AdLogicManager::AddRewardWatchCount() {
    struct Stage {
        int Videos, Bit;
        const char* Name;
    };
    // Each stage has its own bit, so one number holds which have been reported. The 15th video
    // sets 0x1 and the 20th adds 0x10, which gives 0x11; the 21st then reports nothing.
    constexpr Stage stages[] = {{15, 0x1, "RV_DIDREWARD_STAGE_1"},
                                {20, 0x10, "RV_DIDREWARD_STAGE_2"},
                                {30, 0x100, "RV_DIDREWARD_STAGE_3"},
                                {50, 0x1000, "RV_DIDREWARD_STAGE_4"}};
    StorageCommon* const player = PlayerRecord();
    if (player == nullptr) return;
    // The reset comes before the counting, so the first video after it is due counts as 1 and the
    // stages can be reported again.
    if (CommonUtils::IsResetDue(player->AdCountResetTime)) {
        player->AdCountResetTime = Utils::GetTomorrowTimestamp();
        player->AdCountStageState = 0;
        player->AdRewardWatchedCount = 0;
    }
    player->AdRewardWatchedCount = player->AdRewardWatchedCount + 1;
    for (const Stage& stage : stages) {
        // The count is compared with "less than" and not for equality, so the bit alone prevents
        // repeats, and a stage that was passed without its bit being set is reported with the next
        // video.
        if (player->AdRewardWatchedCount < stage.Videos || (player->AdCountStageState & stage.Bit) != 0) continue;
        Engine::SocialLogin& network = Engine::SocialLogin::Current();
        if (network.IsStarted()) network.LogEvent(stage.Name);
        BIManager::Instance().TrackForThirdParties(stage.Name);
        player->AdCountStageState = player->AdCountStageState | stage.Bit;
    }
}

bool AdLogicManager::TryShowInterstitial(InterstitialEnumeration position) {
    const std::string placementId = Engine::EnumName(position);
    DebugUtil::Log(TextsOf(AD_Type::Interstitial).Asked, placementId);
    const std::optional<Reason> reason = RefusedBy(AD_Type::Interstitial, placementId);
    if (reason) ReportRefusal(AD_Type::Interstitial, placementId, *reason);
    // Only the two cooldowns give the player a tip; other refusals, such as lack of fill, stay
    // silent here.
    if (reason == CommonCoolDown || reason == OwnCoolDown) ShowMessageTip(NotReadyTip);
    if (reason || !Player) return false;
    SendStart(BiEventCommon::COMMON_MONETIZATION_EVENT_INTERSTITIAL_AD_DISPLAY, placementId);
    // Makes the next interstitial request fail once, even if the cooldown has run out by then.
    m_SpecialOrder = true;
    // Taken at the start of the ad, so the time spent watching it counts towards the cooldown.
    m_LastInterstitialTime = CommonUtils::GetTimeStamp();
    // Captures the placement by value, because the ad closes after this method has returned.
    const auto closed = [=] {
        Send(BiEventCommon::COMMON_MONETIZATION_EVENT_INTERSTITIAL_AD_DISPLAY_SUCCESS, placementId);
        EmptyInCallBack(position);
    };
    Player->PlayInterstitial(Engine::BindClosure(*this, closed), placementId);
    return true;
}

void AdLogicManager::EmptyInCallBack(InterstitialEnumeration) { DebugUtil::Log("插屏播放完毕"); }

bool AdLogicManager::TryShowBannerInternal(const std::string& placementId) {
    DebugUtil::Log(TextsOf(AD_Type::Banner).Asked, placementId);
    // The rules are asked before Player is tested, so a refusal is logged even without a Player. A
    // banner records no start event, no time and no special order.
    if (!ShouldShowBanner(placementId, false) || !Player) return false;
    Player->ShowBanner();
    return true;
}

bool AdLogicManager::TryShowMrecrInternal(const std::string& placementId) {
    DebugUtil::Log(TextsOf(AD_Type::Mrec).Asked, placementId);
    if (!ShouldShowMrec(placementId, false) || !Player) return false;
    Player->ShowMrec();
    return true;
}

bool AdLogicManager::TryShowOfferWallInternal(const std::string& placementId, const std::string& network,
                                              int waitMilliseconds, Engine::Listener<bool> opens,
                                              Engine::Listener<bool> closed) {
    DebugUtil::Log(TextsOf(AD_Type::OfferWall).Asked, placementId);
    if (!ShouldShowOfferWall(placementId, false) || !Player) return false;
    SendStart(BiEventCommon::COMMON_MONETIZATION_EVENT_OFFERWALL_AD_DISPLAY, placementId);
    // The caller's listener is told of either outcome, while the event is sent only on success and
    // before the listener runs.
    const auto ended = [=](bool success) {
        if (success) Send(BiEventCommon::COMMON_MONETIZATION_EVENT_OFFERWALL_AD_DISPLAY_SUCCESS, placementId);
        closed(success);
    };
    return Player->ShowOfferwall(network, waitMilliseconds, opens, Engine::BindClosure(*this, ended));
}

bool AdLogicManager::IsRewardVideoInCD(RewardedVideoPositionEnum position) {
    return AdLogicModel::Instance().IsRewardedVideoInCD(position);
}

int AdLogicManager::GetRewardVideoWatchCount(RewardedVideoPositionEnum position) {
    return AdLogicModel::Instance().GetRewardedVideoWatchCount(position);
}

int AdLogicManager::GetIntersititailWatchCount() {
    const StorageDemo* const counters = StorageManager::Instance().FindStorage<StorageDemo>();
    // Without a stored record the count is 0.
    return counters != nullptr ? counters->AdSettingWatchCount.Get() : 0;
}

void AdLogicManager::RecordBackgroundTime() { m_BackgroundStartTime = CommonUtils::GetTimeStamp(); }

// Reads and clears in one step, so an order that was set once refuses one request and no more.
bool AdLogicManager::TakeSpecialOrder() { return std::exchange(m_SpecialOrder, false); }

void AdLogicManager::RegisterPlacementMonitor(AdPlacementMonitor& monitor) {
    constexpr std::size_t most = 15;
    m_Monitors.emplace_back(&monitor);
    // The limit only warns: a 16th monitor has already been added and is checked like the others.
    if (m_Monitors.size() > most) DebugUtil::LogError("$同时监控的广告位数量超过15个，请检测是否存在滥用！！！");
}

// The entry is only cleared: CheckMonitorPlacement may be going through the list, and removes cleared entries at its
// end.
void AdLogicManager::UnregisterPlacementMonitor(AdPlacementMonitor& monitor) {
    const auto found = std::ranges::find_if(m_Monitors, [&](const auto& known) { return known == &monitor; });
    if (found != m_Monitors.end()) *found = nullptr;
}

Engine::Routine AdLogicManager::CheckMonitorPlacement() {
    for (;;) {
        const std::size_t count = m_Monitors.size();  // monitors that are added meanwhile are checked in the next pass
        // Goes by index and not by iterator, because a Check may register a monitor and the vector
        // may then move its entries. The indices below count stay valid, since unregistering
        // clears an entry without removing it.
        for (std::size_t i = 0; i < count; ++i) {
            AdPlacementMonitor* const monitor = m_Monitors[i].Get();
            if (monitor != nullptr) Engine::Guard::Run([&] { monitor->Check(); });
        }
        // Waits until the pass is over, because removing an entry earlier would shift the later
        // ones under the running index. It also drops entries whose Ref has become empty.
        std::erase_if(m_Monitors, [](const auto& monitor) { return !monitor; });
        co_yield Engine::Wait::Seconds(0.1f);
    }
}

// Asks for the first interstitial. The networks load the following ones by themselves.
Engine::Routine AdLogicManager::CheckInterstitialLoad() {
    const std::size_t paid = BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_PAID;
    for (;;) {
        // Waits first, so the earliest request comes after two seconds. Each failed attempt
        // returns here, and the routine ends after its first request.
        co_yield Engine::Wait::Seconds(2);
        const FailDelegate& rule = m_Fails[std::size_t(AD_Type::Interstitial)][paid];
        // Only the rule for this one reason is asked, so neither a cooldown nor the special order
        // delays the loading. Init registers no rule for it, and the one from InitImmediately
        // refuses nothing.
        if (!Player || !rule || rule({})) continue;
        Player->HandleLoad(AD_Type::Interstitial);
        co_return;
    }
}

}  // namespace Halvexkit
