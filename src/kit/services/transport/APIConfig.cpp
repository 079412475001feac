/*
 * Keeps the table of routes that the transports consult by request name before they send. The
 * table comes from Engine::PerWorld and is filled lazily: whichever call reaches Filled first adds
 * the built-in rows and then runs the extensions that the settings choose. The loaders themselves
 * go through Filled to reach the table, so the filling re-enters that function, and a flag set in
 * advance ends the recursion. Rows are only added here, never replaced or removed, so loading
 * twice changes nothing and the first row for a name wins.
 */
#include "kit/services/transport/APIConfig.h"

#include "engine/base/PerWorld.h"
#include "kit/runtime/settings/ConfigurationController.h"
#include "kit/services/analytics/TrackedEvents.h"

namespace Halvexkit::Network::API {

namespace {

// Plain pointers and numbers keep the tables constexpr; Add turns each row into an APIEntry. A row
// with three values takes the defaults: CHeartBeat gets 10 seconds, no compression, a required
// login and https. The order differs from APIEntry, which begins with the uri.
struct Row {
    const char* Request;
    const char* Method;
    const char* Uri;
    int Timeout = 10;
    bool Gzip = false;
    bool IgnoreAuth = false;
    const char* Scheme = "https";
};

// Values are positional, so a row that changes a late field must spell out those before it:
// CGetConfig writes 10, false, true to reach its scheme. The key is the request's name, so
// CGetProfile and CCreateProfile can share a path. CLogin has to ignore the login check, or it
// would be refused while logged out.
constexpr Row BuiltIn[] = {
    {"CHeartBeat", "GET", "/api/heart_beat"},
    {"CGetConfig", "GET", "/client_config", 10, false, true, "http"},
    {"CSendEvents", "POST", "/bi", 10, true, true},
    {"CLogin", "POST", "/api/account/login", 20, false, true},
    {"CBindFacebook", "POST", "/api/account/facebook", 20},
    {"CUnbindFacebook", "POST", "/api/account/facebook/logout"},
    {"CBindEmail", "POST", "/api/account/email"},
    {"CUnbindEmail", "POST", "/api/account/email/logout"},
    {"CBindApple", "POST", "/api/account/apple"},
    {"CUnbindApple", "POST", "/api/account/apple/logout"},
    {"CInviteFinished", "POST", "/api/account/invite_finished"},
    {"CListInvited", "GET", "/api/account/list_invited"},
    {"CBindFirebase", "POST", "/api/account/bind_firebase"},
    {"CGetPlayerProperties", "GET", "/api/account/player_properties"},
    {"CGetProfile", "GET", "/api/profile"},
    {"CCreateProfile", "POST", "/api/profile", 20, true},
    {"CUpdateProfile", "PUT", "/api/profile", 10, true},
    {"CSendUserComplainMessage", "POST", "/api/user_complain"},
    {"CListUserComplainMessage", "GET", "/api/user_complain"},
    {"CCheckUserComplainMessage", "GET", "/api/user_complain/check"},
    {"CListMail", "GET", "/api/mail"},
    {"CClaimMail", "POST", "/api/mail/claim"},
    {"CListGifts", "GET", "/api/gift"},
    {"CSendGifts", "POST", "/api/gift/send"},
    {"CClaimGifts", "POST", "/api/gift/claim"},
    {"CAskGifts", "POST", "/api/gift/ask"},
    {"CReplyGifts", "POST", "/api/gift/reply"},
    {"CClaimCoupon", "POST", "/api/coupon/claim"},
    {"CGetAdMediationConfigs", "GET", "/api/ad_mediation"},
    {"CGetActivities", "GET", "/api/activity"},
    {"CGetResActivities", "GET", "/api/activity/res_activity"},
    {"CGetActivityTimes", "GET", "/api/activity/time_activity"},
    {"CListAnnouncements", "GET", "/announcement", 10, false, true},
    {"CUploadFile", "POST", "/api/helpers/upload_file", 30, true},
    {"CGetBundles", "GET", "/api/bundle_activity"},
    {"CGetResBundles", "GET", "/api/bundle_activity/res_bundles"},
    {"CGetNewResBundles", "GET", "/api/bundle_activity/new_res_bundles"},
    {"CGetShopConfig", "GET", "/api/shop"},
    {"CGetTestGroups", "GET", "/api/account/test_groups", 60},
    {"CGetSegmentationConfig", "GET", "/api/segmentation_config"},
};
// Apart from BuiltIn because the settings may leave these out. A request such as CListLeaderboard
// then has no route and fails with API_NOT_EXISTS_ERROR.
constexpr Row Leaderboard[] = {
    {"CListLeaderboard", "GET", "/api/leaderboard"},
    {"CGetLeaderboardMeInfo", "GET", "/api/leaderboard/me"},
    {"CListLeaderboardFriends", "GET", "/api/leaderboard/friends"},
    {"CUpdateLeaderboard", "POST", "/api/leaderboard"},
};
constexpr Row Personas[] = {{"CGetPersonas", "GET", "/api/personas"}};

struct Extension {
    const char* Name;
    void (*Load)();
};
// The names are compared exactly with the one in the settings. A name that matches none of them
// leaves just the built-in rows.
constexpr Extension Extensions[] = {{"AshvaneAPIConfig", AshvaneAPIConfig::Load},
                                    {"LeaderboardAPIConfig", LeaderboardAPIConfig::Load},
                                    {"PersonasAPIConfig", PersonasAPIConfig::Load}};

struct Table {
    APIConfig::Entries Entries;
    bool Filled = false, TracksEvents = false;

    template <std::size_t N> void Add(const Row (&rows)[N]) {  // rows that exist are kept
        for (const Row& row : rows) {
            // try_emplace leaves an existing key alone, which makes repeated loading harmless. As
            // BuiltIn is added first, an extension can't override one of its routes.
            Entries.try_emplace(row.Request,
                                APIEntry{row.Uri, row.Method, row.Scheme, row.Timeout, row.Gzip, row.IgnoreAuth});
        }
    }
};

Table& Filled() {
    Table& table = Engine::PerWorld<Table>();
    if (table.Filled) return table;
    table.Filled = true;  // set first, because the calls below ask for the table again
    APIConfig::Load();
    const std::string& chosen = ConfigurationController::Instance().APIConfigClassName();
    for (const Extension& extension : Extensions) {
        // With an empty name all three loaders run; with "PersonasAPIConfig" just the last one
        // does.
        if (chosen.empty() || chosen == extension.Name) extension.Load();
    }
    return table;
}

}  // namespace

const APIConfig::Entries& APIConfig::APIEntries() { return Filled().Entries; }

// The map's transparent comparison accepts the string_view without building a string. Rows added
// later don't move existing map nodes, so the pointer stays valid as the table grows.
const APIEntry* APIConfig::Find(std::string_view request) {
    const Entries& entries = APIEntries();
    const auto found = entries.find(request);
    return found != entries.end() ? &found->second : nullptr;
}

void APIConfig::Load() { Filled().Add(BuiltIn); }

void LeaderboardAPIConfig::Load() { Filled().Add(Leaderboard); }

void PersonasAPIConfig::Load() { Filled().Add(Personas); }

// When this is the first call of all, Filled may already run this loader inside itself. The flag
// is then set on return, and AddTrackedEvents isn't called a second time.
void AshvaneAPIConfig::Load() {
    Table& table = Filled();
    if (table.TracksEvents) return;
    table.TracksEvents = true;
    AddTrackedEvents();
}

}  // namespace Halvexkit::Network::API
