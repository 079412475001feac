/*
 * Brings up the analytics suite in steps. OnStart counts the opening and asks for a check of the
 * dependencies; the answer arrives later in OnChecked, which subscribes to the suite's events and
 * marks the shared state as initialized. Until that mark is set, OnFrame passes on no player id.
 * Tokens and links that arrive afterwards are handed to the kit as events.
 */
#include "plugins/analytics/CrashlyticsInit.h"

#include "engine/base/PerWorld.h"
#include "engine/files/Settings.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/runtime/events/LinkEvents.h"
#include "kit/runtime/helpers/TextUtils.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/remote/ChangeableConfig.h"
#include "kit/services/remote/FirebaseState.h"
#include "plugins/analytics/FirebaseMessageSettings.h"

namespace Plexor {

namespace Engine = Ashvane::Engine;
using Engine::AnalyticsSuite;
using Halvexkit::DebugUtil, Halvexkit::StorageCommon;

namespace {

constexpr const char* FIREBASE_OPEN_COUNT_KEY = "CrashlyticsInit_FIREBASE_OPEN_COUNT_KEY";

// Kept per world rather than per component, so that several starts in one world add a single
// opening.
struct Opening {
    bool IsCounted = false;
};

}  // namespace

void CrashlyticsInit::OnStart() {
    // Counted before the check is asked for, so an opening counts even if the check fails.
    const bool needInitMessaging = CountOpening();
    DebugUtil::Log("Firebase needInitMessaging = {0}", needInitMessaging);
    const auto checked = [this, needInitMessaging](const Engine::Pending<std::string>& status) {
        // A failed check has no value to read. This text differs from "Available", so OnChecked
        // takes its error path.
        OnChecked(status.Failed() ? "the check has failed" : status.Value(), needInitMessaging);
    };
    AnalyticsSuite::Current().CheckDependencies().Then(Engine::BindClosure(*this, checked));
}

bool CrashlyticsInit::CountOpening() {
    const int count = Engine::Settings::Int(FIREBASE_OPEN_COUNT_KEY), needed = FirebaseMessageSettings::InitRunMax();
    DebugUtil::Log("Firebase FirebaseOpenCount : {0}  InitRunMax : {1}", count, needed);
    bool& isCounted = Engine::PerWorld<Opening>().IsCounted;
    // The exchange comes first in the condition, so the mark is set even when nothing is stored.
    // With 2 needed, three openings read 0, 1 and 2: the first two give false, the third gives
    // true. It stores 3, and later openings leave that number alone.
    if (!std::exchange(isCounted, true) && count <= needed)
        Engine::Settings::SetInt(FIREBASE_OPEN_COUNT_KEY, count + 1);
    return count >= needed;
}

void CrashlyticsInit::OnChecked(const std::string& status, bool needInitMessaging) {
    DebugUtil::Log("Firebase CheckAndFixDependenciesAsync() : " + status);
    if (status != "Available") {
        return DebugUtil::LogError("Could not resolve all Firebase dependencies: {0}", status);
    }
    AnalyticsSuite& suite = AnalyticsSuite::Current();
    if (needInitMessaging) {
        DebugUtil::Log("Firebase Init Messaging");
        // Both handlers are added before listening begins, so that no early token or message is
        // lost.
        suite.TokenReceived.Add(Engine::Bind<&CrashlyticsInit::OnTokenReceived>(*this));
        suite.MessageReceived.Add(Engine::Bind<&CrashlyticsInit::OnMessageReceived>(*this));
        suite.ListenForMessages();
    }
    DebugUtil::Log("Firebase DynamicLinks Initialize ");
    suite.LinkReceived.Add(Engine::Bind<&CrashlyticsInit::OnLinkReceived>(*this));
    // Opens the gate in OnFrame. After a failed check it isn't reached, and no remote values are
    // fetched from here.
    Halvexkit::FirebaseState::Instance().Initialized = true;
    Halvexkit::ChangeableConfig::Instance().FetchDataAsync(false);
}

void CrashlyticsInit::OnFrame() {
    // Returning before Take leaves a waiting id in place until the suite can receive it.
    if (!Halvexkit::FirebaseState::Instance().Initialized) return;
    if (const std::optional<std::string> id = m_Player.Take()) {
        AnalyticsSuite::Current().SetUser(*id);
        AnalyticsSuite::Current().SetCrashReportUser(*id);
    }
}

void CrashlyticsInit::OnTokenReceived(const std::string& token) {
    using Halvexkit::Network::API::Protocol::BiEventCommon;
    DebugUtil::Log("Firebase has given a registration token");
    Halvexkit::EventManager::Instance().Trigger<Halvexkit::FirebaseInstanceIdReceived>().Data(token).Trigger();
    Halvexkit::BIManager::Instance().SendCommonGameEvent(BiEventCommon::COMMON_GAME_EVENT_TYPE_FIREBASE_ID_UPDATED,
                                                         {token});
    // Without a player record the token is still announced and reported, but not stored.
    if (StorageCommon* const player = Halvexkit::PlayerRecord()) player->FirebaseInstanceId = token;
}

void CrashlyticsInit::OnMessageReceived(const std::string& sender) {
    DebugUtil::Log("Firebase Received a new message from: " + sender);
}

void CrashlyticsInit::OnLinkReceived(const AnalyticsSuite::Link& link) {
    DebugUtil::Log("Received dynamic link Host {0}", link.Host);
    DebugUtil::Log("Received dynamic link HostType {0}", link.HostType);
    Halvexkit::EventManager::Instance()
        .Trigger<Halvexkit::DeepLinkEvent>()
        .Data(Halvexkit::Utils::ParseQueryString(link.Query))
        .Trigger();
}

}  // namespace Plexor
