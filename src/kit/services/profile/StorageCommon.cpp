/*
 * Describes the three records of the common profile and sorts the members of StorageCommon into
 * those of the device, of the game's origin and of the player. The descriptions drive reading,
 * writing and clearing. The two lists of names then decide what outlasts a change of player and
 * what is carried into another copy. The lists refer to members by their stored names, so a name
 * has to agree in both places.
 */
#include "kit/services/profile/StorageCommon.h"

#include <algorithm>
#include <iterator>
#include <span>
#include <vector>

#include "kit/services/profile/RecordForm.h"
#include "kit/services/profile/StorageManager.h"

// The names in the stored profile, which the server and other versions of the app read, too.
template <> struct Ashvane::Engine::Description<Halvexkit::StorageMarketing> {
    using Self = Halvexkit::StorageMarketing;
    using Bases = Types<>;
    // Pairs each stored name with its member. A member without a line here would be neither
    // loaded, saved nor cleared.
    template <class F> static constexpr void Visit(F& visit) {
        visit(std::string_view("tracker"), &Self::Tracker);
        visit(std::string_view("network"), &Self::Network);
        visit(std::string_view("campaign"), &Self::Campaign);
        visit(std::string_view("adGroup"), &Self::AdGroup);
        visit(std::string_view("creative"), &Self::Creative);
        visit(std::string_view("clickLabel"), &Self::ClickLabel);
    }
};

// Stored as a nested object under "activeData" of StorageCommon. That name is in neither list
// below, so these counters start again for the next player.
template <> struct Ashvane::Engine::Description<Halvexkit::StorageActiveData> {
    using Self = Halvexkit::StorageActiveData;
    using Bases = Types<>;
    template <class F> static constexpr void Visit(F& visit) {
        visit(std::string_view("lastActiveTime"), &Self::LastActiveTime);
        visit(std::string_view("totalActiveDays"), &Self::TotalActiveDays);
        visit(std::string_view("continuousActiveDays"), &Self::ContinuousActiveDays);
        visit(std::string_view("activeRevenueUSDCents"), &Self::ActiveRevenueUSDCents);
    }
};

template <> struct Ashvane::Engine::Description<Halvexkit::StorageCommon> {
    using Self = Halvexkit::StorageCommon;
    using Bases = Types<>;
    // A changed name cuts the link to stored profiles: the old entry would count as unknown and
    // the member would keep its default.
    template <class F> static constexpr void Visit(F& visit) {
        visit(std::string_view("playerId"), &Self::PlayerId);
        visit(std::string_view("deviceId"), &Self::DeviceId);
        visit(std::string_view("email"), &Self::Email);
        visit(std::string_view("facebookId"), &Self::FacebookId);
        visit(std::string_view("facebookName"), &Self::FacebookName);
        visit(std::string_view("facebookEmail"), &Self::FacebookEmail);
        visit(std::string_view("name"), &Self::Name);
        visit(std::string_view("revenueCount"), &Self::RevenueCount);
        visit(std::string_view("revenueUSDCents"), &Self::RevenueUSDCents);
        visit(std::string_view("lastRevenueTime"), &Self::LastRevenueTime);
        visit(std::string_view("installedAt"), &Self::InstalledAt);
        visit(std::string_view("updatedAt"), &Self::UpdatedAt);
        visit(std::string_view("adjustId"), &Self::AdjustId);
        visit(std::string_view("adid"), &Self::Adid);
        visit(std::string_view("idfa"), &Self::Idfa);
        visit(std::string_view("idfv"), &Self::Idfv);
        visit(std::string_view("gaid"), &Self::Gaid);
        visit(std::string_view("platform"), &Self::Platform);
        visit(std::string_view("locale"), &Self::Locale);
        visit(std::string_view("origLocale"), &Self::OrigLocale);
        visit(std::string_view("country"), &Self::Country);
        visit(std::string_view("region"), &Self::Region);
        visit(std::string_view("timeZone"), &Self::TimeZone);
        visit(std::string_view("resVersion"), &Self::ResVersion);
        // The spelling is part of the stored format and is repeated in DeviceMembers. Changed only
        // here, the version would be cleared along with the player.
        visit(std::string_view("naviveVersion"), &Self::NaviveVersion);
        visit(std::string_view("deviceModel"), &Self::DeviceModel);
        visit(std::string_view("deviceType"), &Self::DeviceType);
        visit(std::string_view("deviceMemory"), &Self::DeviceMemory);
        visit(std::string_view("inviteCode"), &Self::InviteCode);
        visit(std::string_view("abtests"), &Self::Abtests);
        visit(std::string_view("firebaseInstanceId"), &Self::FirebaseInstanceId);
        visit(std::string_view("appleAccountId"), &Self::AppleAccountId);
        visit(std::string_view("adsPredictUserGroup"), &Self::AdsPredictUserGroup);
        // A record of its own, so its Form also keeps unknown members inside it.
        visit(std::string_view("marketing"), &Self::Marketing);
        visit(std::string_view("adsUserGroupMarketingOverride"), &Self::AdsUserGroupMarketingOverride);
        visit(std::string_view("activeData"), &Self::ActiveData);
        visit(std::string_view("adCountResetTime"), &Self::AdCountResetTime);
        visit(std::string_view("adCountStageState"), &Self::AdCountStageState);
        visit(std::string_view("adRewardWatchedCount"), &Self::AdRewardWatchedCount);
        visit(std::string_view("remoteGroupIdDatas"), &Self::RemoteGroupIdDatas);
    }
};

namespace Halvexkit {

// These have to follow the descriptions, which Clear, Written and Merge walk through. Other
// sources see only the declarations of these methods and link to the ones made here.
template class StorageRecord<StorageMarketing>;
template class StorageRecord<StorageActiveData>;
template class StorageRecord<StorageCommon>;

namespace {

// Members that describe the device, not the player.
constexpr std::string_view DeviceMembers[] = {
    "deviceId",   "adjustId",      "adid",        "idfa",       "idfv",         "gaid",
    "platform",   "locale",        "origLocale",  "country",    "region",       "timeZone",
    "resVersion", "naviveVersion", "deviceModel", "deviceType", "deviceMemory", "firebaseInstanceId"};
// What brought the game to the device. The next player there inherits it, and so do the player's other devices.
constexpr std::string_view OriginMembers[] = {"inviteCode", "marketing"};

// Compares with regard to case, unlike the reading of stored members, so the lists need the exact
// spelling of the descriptions.
bool IsIn(std::span<const std::string_view> names, std::string_view name) {
    return std::ranges::find(names, name) != names.end();
}

}  // namespace

// Clears every member that neither list names, so a new member belongs to the player until it is
// listed. For example, playerId goes back to 0, while deviceId and inviteCode stay. Nested records
// are judged as a whole by their own name: marketing stays with all its texts, activeData is
// cleared.
void StorageCommon::ForgetPlayer() {
    Engine::ForEachMember<StorageCommon>([this](std::string_view name, auto member) {
        if (!IsIn(DeviceMembers, name) && !IsIn(OriginMembers, name)) ClearMember(this->*member);
    });
    // Nothing tells whether an unknown member is about the device or the player, so all go, lest
    // the next player inherit them.
    Unknown.Clear();
}

// Filters the written form, where members already carry the names used in the list. Since
// OriginMembers isn't consulted, inviteCode and marketing are left out, and a merge of the result
// brings no origin along. Unknown members drop out as well, as their names aren't listed.
Engine::Json StorageCommon::DeviceFacts() const {
    const Engine::Json record = Written(true);
    std::vector<Engine::Json::Member> facts;
    std::ranges::copy_if(record.Members(), std::back_inserter(facts),
                         [](const Engine::Json::Member& member) { return IsIn(DeviceMembers, member.Name); });
    return Engine::Json::Object(std::move(facts));
}

StorageCommon* PlayerRecord() {
    // Asks Ready before touching the instance, so this can be called early in the start. Callers
    // have to handle null, as PlayerNews does by treating it like id 0.
    return StorageManager::Ready() ? StorageManager::Instance().FindStorage<StorageCommon>() : nullptr;
}

}  // namespace Halvexkit
