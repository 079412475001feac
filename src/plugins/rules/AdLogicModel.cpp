/*
 * Decides whether a place may show a rewarded video, from a daily limit and a pause per place, and
 * keeps the counts in the player's profile. Server text enters through TakeRemotoConfig and is
 * stored locally if it can be read. SetAdConfig then rebuilds the settings from the stored text,
 * or from the built-in tables if there is none that works. It runs again whenever the player or
 * the profile is replaced. The counting methods look up the profile's storage anew at each call
 * and share the rows that SetAdConfig selected.
 */
#include "plugins/rules/AdLogicModel.h"

#include "engine/data/Form.h"
#include "kit/protocol/schema/error_code.pb.h"
#include "kit/protocol/schema/others.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/events/AccountEvents.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/runtime/events/ProfileEvents.h"
#include "kit/runtime/helpers/StorageUtils.h"
#include "kit/runtime/helpers/TimeUtils.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageDemo.h"
#include "kit/services/profile/StorageManager.h"
#include "kit/services/remote/PlayerPropertiesManager.h"
#include "kit/services/transport/APIManager.h"
#include "plugins/rules/CommonUtils.h"
#include "plugins/rules/ConfigManager.h"
#include "plugins/rules/RewardAdConfigManager.h"

namespace Halvexkit {

using namespace Network::API::Protocol;

namespace {

// Each key serves twice: as the member name in the server's document and as the name under which
// the text is stored locally.
constexpr const char* AD_CONFIG_KEY = "ad/config";
constexpr const char* AD_REWARD_VIDEO_KEY = "ad/reward_video_group";

// The result can be null. Callers then count nothing, and their queries answer with 0 or false.
StorageDemo* Counters() { return StorageManager::Instance().FindStorage<StorageDemo>(); }

// Counters are stored under the decimal number of the place, so place 5 is "5". Renumbering a
// place would detach it from its stored counts.
std::string Key(int position) { return std::to_string(position); }
std::string Key(RewardedVideoPositionEnum position) { return Key(int(position)); }

// A place that was never counted has no entry and reads as 0, so CountOneMore creates its entry
// with 1.
int Count(const StorageDemo& counters, const std::string& key) {
    const std::int32_t* const count = counters.AdVideoWatchCount.Find(key);
    return count != nullptr ? *count : 0;
}

void CountOneMore(StorageDemo& counters, const std::string& key) {
    counters.AdVideoWatchCount.Set(key, Count(counters, key) + 1);
}

// Players who have paid are always PAID. A group that marketing has set stays. A prediction can only move a player to a
// group that is less likely to pay.
int UserGroup(const StorageCommon& player, int predicted, bool staysWithout) {
    // The order of the checks ranks the sources: payments, then marketing, then predictions. With
    // a group of 2, a prediction of 3 gives 3, while a prediction of 1 leaves 2. Only group 0,
    // which stands for no group yet, is affected by staysWithout.
    const int group = player.AdsPredictUserGroup;
    if (player.RevenueUSDCents != 0) return int(PlayerPurchaseType::PAID);
    if (player.AdsUserGroupMarketingOverride) return group;
    if (group != 0) return std::max(group, predicted);
    return staysWithout ? group : predicted;
}

// Text with faults is logged and dropped, so whatever was stored earlier stays in use.
void Keep(const char* key, const std::string& text, const Engine::Faults& faults) {
    if (faults) return DebugUtil::LogError("the server's \"{0}\" can't be used: {1}", key, faults.Text());
    Utils::SaveToLocal(key, text);
}

}  // namespace

void AdLogicModel::InitImmediately() {
    EventManager& events = EventManager::Instance();
    events.Subscribe<AnotherPlayerEvent>(
        Engine::BindClosure(*this, [this](const AnotherPlayerEvent&) { ForgetPlayer(); }));
    events.Subscribe<ProfileReplacedEvent>(  // the tables depend on the player's group
        Engine::BindClosure(*this, [this](const ProfileReplacedEvent&) { SetAdConfig(); }));
    // Fills the tables at once instead of waiting for the first event.
    SetAdConfig();
}

// Both fields must be set back before SetAdConfig, which uses them to choose the group.
// SetUserGroup may have lowered m_LimitTime to 0, and this is the one place that raises it again
// for the next player.
void AdLogicModel::ForgetPlayer() {
    m_FirebaseUserGroup = 0;
    m_LimitTime = Day;
    SetAdConfig();
}

// The answer arrives later through one of the two closures. An error is only logged, so the
// current tables stay in use.
void AdLogicModel::GetRemotoConfig() {
    Network::API::APIManager::Instance().Send<CGetConfig, SGetConfig>(
        {}, Engine::BindClosure(*this, [this](const SGetConfig& reply) { TakeRemotoConfig(reply.config().json()); }),
        Engine::BindClosure(*this, [](ErrorCode code, const std::string& text, const SGetConfig*) {
            DebugUtil::LogError("CGetConfig Error {0}  {1}", CodeName(code), text);
        }));
}

void AdLogicModel::TakeRemotoConfig(const std::string& json) {
    DebugUtil::Log("Getted remote ad raw data : {0}", json);
    Engine::Faults faults;
    const Engine::Json document = Engine::Json::Parse(json, "client configuration", faults);
    if (faults || !document.IsObject()) return DebugUtil::LogError("the server's configuration is no JSON object");
    if (document.Has(AD_CONFIG_KEY)) {
        const std::string text = document[AD_CONFIG_KEY].ValueText();
        DebugUtil::Log("Getted remote ad config : {0}", text);
        // Parsed here just to find faults. The result is dropped, because ReadAdConfig parses the
        // stored text again.
        ConfigManager::ReadAdConfig(text, faults);
        Keep(AD_CONFIG_KEY, text, faults);
    }
    if (document.Has(AD_REWARD_VIDEO_KEY)) {
        const std::string text = document[AD_REWARD_VIDEO_KEY].ValueText();
        DebugUtil::Log("Getted remote ad reward_video : {0}", text);
        // A list of its own, so that faults in the ad settings don't keep the reward tables from
        // being stored.
        Engine::Faults tableFaults;
        RewardAdTables::ReadForUse(text, tableFaults);
        Keep(AD_REWARD_VIDEO_KEY, text, tableFaults);
    }
    // Taken over even if both parts are absent or unreadable. It has to precede SetAdConfig, which
    // passes it on to UserGroup.
    m_FirebaseUserGroup = int(PlayerPropertiesManager::Instance().PurchaseType());
    DebugUtil::Log("支付预测 firebaseUserGroup : {0}", m_FirebaseUserGroup);
    SetAdConfig();
}

// The order is fixed: SetUserGroup needs the country table that ReadRewardAds loads, and the rows
// selected below depend on the group that SetUserGroup writes to the profile.
void AdLogicModel::SetAdConfig() {
    ReadAdConfig();
    ReadRewardAds();
    SetUserGroup();
    m_AdRewardConfigs.clear();
    // The loop runs over a copy of the selected rows, so moving them out leaves the manager's
    // tables whole.
    for (Demo::ConfigRewardAd& place : RewardAdConfigManager::Instance().GetrewardAdConfigs()) {
        const int id = place.PlaceId;
        // If two rows name the same place, the later one wins.
        m_AdRewardConfigs.insert_or_assign(id, std::move(place));
    }
}

void AdLogicModel::ReadAdConfig() {
    // The game's own settings are the fallback. Stored settings replace them only if they parse
    // without faults.
    m_Config = ConfigManager::Instance().AdConfig();
    const std::string stored = Utils::ReadFromLocal(AD_CONFIG_KEY, {});
    if (stored.empty()) return;
    Engine::Faults faults;
    const Demo::AdConfig config = ConfigManager::ReadAdConfig(stored, faults);
    if (!faults) m_Config = config;
}

void AdLogicModel::ReadRewardAds() {
    RewardAdConfigManager& tables = RewardAdConfigManager::Instance();
    const std::string stored = Utils::ReadFromLocal(AD_REWARD_VIDEO_KEY, {});
    if (stored.empty()) DebugUtil::Log("RewardAdConfigManager 读取本地配置 : ");
    Engine::Faults faults = tables.InitConfig(stored);
    // An empty text already made InitConfig use the built-in tables, so a second attempt makes
    // sense only after stored text has failed. If that fails as well, the manager keeps the tables
    // it had.
    if (faults && !stored.empty()) {
        DebugUtil::LogError("RewardAdConfigManager 读取本地缓存的服务器配置错误，先读取本地配置 : " + faults.Text());
        faults = tables.InitConfig({});
    }
    if (faults) DebugUtil::LogError(faults.Text());
}

void AdLogicModel::SetUserGroup() {
    StorageCommon* const player = PlayerRecord();
    if (player == nullptr) return;
    PlayerPropertiesManager::RemoveUnknownSegment(*player);
    DebugUtil::Log("广告预测 是否被市场要求无视时间 : {0}", player->AdsUserGroupMarketingOverride.Get());
    // This outlasts the call: the limit remains 0 until ForgetPlayer, even if the flag is cleared
    // in the meantime.
    if (player->AdsUserGroupMarketingOverride) m_LimitTime = 0;
    // Both times are unsigned, so subtracting a later installation time would wrap round to a huge
    // age. Such a player gets age 0 instead and counts as newly installed.
    const std::uint64_t now(CommonUtils::GetTimeStamp()), installed = player->InstalledAt;  // the server's time
    const std::int64_t age = now > installed ? std::int64_t(now - installed) : 0;
    // The limit itself still belongs to the waiting time: at 86,400,000 ms a player stays without
    // a group, one millisecond later a prediction applies. In a listed country the age makes no
    // difference.
    const bool staysWithout =
        age <= m_LimitTime || RewardAdConfigManager::Instance().Tables().Lists(player->Country.Get());
    // The result goes back into the profile and is the starting point of the next call.
    player->AdsPredictUserGroup = UserGroup(*player, m_FirebaseUserGroup, staysWithout);
}

void AdLogicModel::TryToSetAdResetTime() {
    StorageDemo* const counters = Counters();
    if (counters == nullptr || !CommonUtils::IsResetDue(counters->AdResetTime)) return;
    // Noting the next midnight makes further calls on the same day return early. The times of the
    // last videos aren't touched, so a pause can reach past midnight.
    counters->AdResetTime = Utils::GetTomorrowTimestamp();
    // The loop walks a copy, because it changes the table itself.
    const std::map<std::string, std::int32_t> watched = counters->AdVideoWatchCount.Entries();
    for (const auto& [place, count] : watched) counters->AdVideoWatchCount.Set(place, 0);
    counters->AdSettingWatchCount = 0;
}

bool AdLogicModel::IsRewardedVideoMeetCap(RewardedVideoPositionEnum position) {
    // A negative cap never blocks, and a cap of 0 blocks from the start, which includes places
    // without a row. With a cap of 5, the fifth video is the last.
    const int cap = GetRewardedVideoWatchCap(position);
    return cap >= 0 && GetRewardedVideoWatchCount(position) >= cap;
}

int AdLogicModel::GetRewardedVideoWatchCount(RewardedVideoPositionEnum position) {
    // Comes first, so that yesterday's count isn't returned on a new day.
    TryToSetAdResetTime();
    const StorageDemo* const counters = Counters();
    return counters != nullptr ? Count(*counters, Key(position)) : 0;
}

int AdLogicModel::GetRewardedVideoWatchCap(RewardedVideoPositionEnum position) const {
    const Demo::ConfigRewardAd* const place = GetAdRewardConfig(position);
    if (place == nullptr) return 0;
    int cap = place->LimitPerDay;
    // Only direct links are followed, and linked places without a row are ignored. An own limit of
    // 3 linked to a place with 5 gives 5; an own limit of -1 gives 5 there, too.
    for (const int linked : place->LimitPerDayCoeffect) {
        const auto other = m_AdRewardConfigs.find(linked);
        if (other != m_AdRewardConfigs.end()) cap = std::max(cap, other->second.LimitPerDay);
    }
    return cap;
}

void AdLogicModel::AddRewardedVideoWatchCount(RewardedVideoPositionEnum position) {
    // Must precede the counting, or the next reset check would wipe out the video just counted.
    TryToSetAdResetTime();
    StorageDemo* const counters = Counters();
    if (counters == nullptr) return;
    CountOneMore(*counters, Key(position));
    RecordRewardedVideoCD(position);
    const Demo::ConfigRewardAd* const place = GetAdRewardConfig(position);
    if (place == nullptr) return;
    // Linked places gain a count but no pause, and their own links aren't followed.
    for (const int linked : place->LimitPerDayCoeffect) CountOneMore(*counters, Key(linked));
}

// All interstitials share one counter, whatever their position.
void AdLogicModel::AddInterstitialWatchCount(InterstitialEnumeration) {
    TryToSetAdResetTime();
    if (StorageDemo* const counters = Counters()) counters->AdSettingWatchCount = counters->AdSettingWatchCount + 1;
}

// A time in the future was noted while the device's clock was ahead: it means no cool-down.
bool AdLogicModel::IsRewardedVideoInCD(RewardedVideoPositionEnum position) const {
    const StorageDemo* const counters = Counters();
    const std::int64_t* const last = counters != nullptr ? counters->AdVideoWatchTime.Find(Key(position)) : nullptr;
    const std::int64_t now = Utils::TotalSeconds();
    // The end is exclusive: after a video at second 1000 with an interval of 60, the pause holds
    // at 1059 and is over at 1060. A place without a row has an interval of 0 and so no pause.
    return last != nullptr && *last <= now && now < *last + GetRewardedVideoCDinSeconds(position);
}

std::int64_t AdLogicModel::GetRewardedVideoCDinSeconds(RewardedVideoPositionEnum position) const {
    const Demo::ConfigRewardAd* const place = GetAdRewardConfig(position);
    return place != nullptr ? place->ShowInterval : 0;
}

void AdLogicModel::ResetRewardedVideoCD(RewardedVideoPositionEnum position) {
    StorageDemo* const counters = Counters();
    // The entry is set to 0, a time long past, rather than removed. A place without an entry has
    // no pause to end and gets none.
    if (counters != nullptr && counters->AdVideoWatchTime.Find(Key(position)) != nullptr)
        counters->AdVideoWatchTime.Set(Key(position), 0);
}

void AdLogicModel::RecordRewardedVideoCD(RewardedVideoPositionEnum position) {
    if (StorageDemo* const counters = Counters()) counters->AdVideoWatchTime.Set(Key(position), Utils::TotalSeconds());
}

// The pointer leads into m_AdRewardConfigs and is valid only until the next SetAdConfig, which
// clears the map. Callers shouldn't keep it.
const Demo::ConfigRewardAd* AdLogicModel::GetAdRewardConfig(RewardedVideoPositionEnum position) const {
    const auto place = m_AdRewardConfigs.find(int(position));
    return place != m_AdRewardConfigs.end() ? &place->second : nullptr;
}

}  // namespace Halvexkit
