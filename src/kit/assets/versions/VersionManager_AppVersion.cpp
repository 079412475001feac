/*
 * Asks the server for the oldest supported version code and turns it into Newest, Suggested or
 * Force. CheckAppVersion sends the request and starts a timer at the same time; both hold the same
 * AppCheck, and whichever comes first answers the callback. The result is kept in m_VersionStatus,
 * which also serves the calls that don't ask the server. A Force result stores a wait time in the
 * settings, which gives the reply of a later check a chance to arrive before the timer.
 */
#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "engine/data/Enums.h"
#include "engine/data/Json.h"
#include "engine/files/Settings.h"
#include "engine/loop/Time.h"
#include "engine/scene/StartRoutine.h"
#include "kit/assets/files/AssetUtils.h"
#include "kit/assets/versions/VersionManager.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/protocol/schema/error_code.pb.h"
#include "kit/protocol/schema/others.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/device/HalvexNativeBridge.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/transport/APIManager.h"

// The part of `VersionManager` that asks the server whether the app is too old.
namespace Halvexkit::Asset {

using namespace Network::API::Protocol;

namespace {

// Written by OnAppVersionReply and read by the next check that asks the server.
constexpr const char* WaitKey = "CheckAppVersionWaitTime";

void Report(BiEventCommon_CommonGameEventType type, const BIManager::Texts& texts = {}) {
    BIManager::Instance().SendCommonGameEvent(type, texts);
}

const char* NameOf(AppUpdateResult result) {
    return result == AppUpdateResult::Newest ? "Newest" : result == AppUpdateResult::Force ? "Force" : "Suggested";
}

struct Minimum {
    int Code = 0;  // version code of the oldest supported app
    bool IsForced = false;
};

Minimum ReadMinimum(const std::string& configuration) {
    Engine::Faults faults;
    const Engine::Json document = Engine::Json::Parse(configuration, "minSupportAppVer", faults);
    const Engine::Json& force = document["force"];
    // A missing "force" is accepted and means that the update isn't forced; any other value that
    // isn't an object is an error.
    if (!document.IsObject() || !(force.IsNull() || force.IsObject())) {
        throw Engine::Error("the server's minSupportAppVer can't be read");
    }
    Minimum minimum;
    const std::string text = document["google"].ValueText();
    // With "google": "12" and "force": {"google": "True"}, the code is 12 and the update is
    // forced. A text that is no whole number gives 0, which no app with a positive version code
    // falls below.
    minimum.Code = Engine::WholeNumber<int>(AssetUtils::Trimmed(text)).value_or(0);
    minimum.IsForced = Engine::Utf16::ToLower(force["google"].ValueText()) == "true";
    return minimum;
}

}  // namespace

// One check, whose callback is called once.
struct VersionManager::AppCheck : Engine::Tracked {
    Engine::Listener<AppUpdateResult> Callback;

    // Empties Callback before calling it, so that a second answer, even one from within the
    // callback, reaches an empty listener.
    void Answer(AppUpdateResult result) { std::exchange(Callback, {})(result); }
};

void VersionManager::CheckAppVersion(Engine::Listener<AppUpdateResult> callback, float nextWaitTimeWhenForce) {
    const float now = Engine::Time::Now();
    const bool isKnown = m_LastCheckAppVersionTime > 0 && now - m_LastCheckAppVersionTime < checkAppVersionCD;
    if (m_OfflineMode || isKnown) return callback(m_VersionStatus);
    DebugUtil::Log("Start CheckAppVersion");
    // Set before the reply arrives, so that further calls in the meantime get the last status
    // instead of sending another request.
    m_LastCheckAppVersionTime = now;
    Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_CHECK_UPDATE_START);
    // Shared by both reply handlers and the timer, so it lives until the last of them is gone.
    const auto check = std::make_shared<AppCheck>();
    check->Callback = std::move(callback);
    CGetConfig question;
    question.set_route("minSupportAppVer");
    Network::API::APIManager::Instance().Send<CGetConfig, SGetConfig>(
        question,
        Engine::BindClosure(*this,
                            [this, check, nextWaitTimeWhenForce](const SGetConfig& reply) {
                                OnAppVersionReply(reply.config().json(), *check, nextWaitTimeWhenForce);
                            }),
        Engine::BindClosure(*this, [this, check](ErrorCode code, const std::string& text, const SGetConfig*) {
            DebugUtil::Log("check version get config failed with errno = {0} errmsg = {1}", CodeName(code), text);
            // A failed request counts as Newest, even if an earlier check found Force. The stored
            // wait time stays unchanged.
            m_VersionStatus = AppUpdateResult::Newest;
            Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_CHECK_UPDATE_FAILURE, {CodeName(code), text});
            check->Answer(m_VersionStatus);
        }));
    // Uses the wait time that an earlier check left; the one passed to this call matters for a
    // later check.
    Engine::StartRoutine(*this, AnswerAfter(Engine::Settings::Float(WaitKey), check));
}

Engine::Routine VersionManager::AnswerAfter(float seconds, std::shared_ptr<AppCheck> check) {
    // Unscaled time, so that slowing or pausing the game doesn't delay the answer.
    const float end = Engine::Time::UnscaledNow() + seconds;
    // Waits for at least one frame, even with 0 seconds, so the timer doesn't call back from
    // within CheckAppVersion.
    do {
        co_yield Engine::Wait::Frame();
    } while (Engine::Time::UnscaledNow() < end);
    check->Answer(m_VersionStatus);
}

void VersionManager::OnAppVersionReply(const std::string& configuration, AppCheck& check, float nextWaitTimeWhenForce) {
    // Throws before anything is changed, so the last status and the stored wait time remain, and
    // the timer still answers the callback.
    const Minimum minimum = ReadMinimum(configuration);
    const int present = HalvexNativeBridge::AndroidVersionCode();
    DebugUtil::Log("localVersionCode : {0}   remoteVersionCode : {1}", present, minimum.Code);
    // With a minimum of 12, an app of version 12 is Newest; version 10 gives Force or Suggested,
    // depending on IsForced.
    m_VersionStatus = present >= minimum.Code ? AppUpdateResult::Newest
                      : minimum.IsForced      ? AppUpdateResult::Force
                                              : AppUpdateResult::Suggested;
    EventManager::Instance()
        .Trigger<CheckUpdateEvent>()
        .Data(CheckUpdateEvent::CHECK_UPDATE_EVENT_TYPE_FINISH, m_VersionStatus, "")
        .Trigger();
    Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_CHECK_UPDATE_SUCCESS, {NameOf(m_VersionStatus)});
    // Any result other than Force resets the wait, so the next check answers after one frame.
    Engine::Settings::SetFloat(WaitKey, m_VersionStatus == AppUpdateResult::Force ? nextWaitTimeWhenForce : 0);
    // Has no effect when the timer was faster, but the status, the event and the stored wait above
    // are updated even then.
    check.Answer(m_VersionStatus);
}

}  // namespace Halvexkit::Asset
