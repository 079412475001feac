/*
 * Signs the player in at the social network through SignIn, reads the player's friends, and starts
 * requests and shares. A friend query goes through FindFriends, RequestFBData and AskForFriends:
 * first a bound account is needed, then an active token and the right to read data, and at last
 * the query is sent and FriendsIn turns its JSON into a list. A failed query is reported and may
 * raise an event that asks for a new authorisation. Requests are sent without these checks, and
 * their answers are only logged.
 */
#include "kit/services/account/FacebookManager.h"

#include "engine/base/Text.h"
#include "engine/data/Faults.h"
#include "engine/data/Json.h"
#include "engine/device/SocialLogin.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/device/HalvexNativeBridge.h"
#include "kit/runtime/events/AccountEvents.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/runtime/settings/ConfigurationController.h"
#include "kit/services/account/AccountManager.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/analytics/RaiseAndReport.h"
#include "kit/services/plugins/SDK.h"

namespace Halvexkit {

using Network::API::Protocol::BiEventCommon;

namespace {

using Engine::SocialReply;

// RequestFBData gives 100 itself, while 1 has to match what the native bridge reports after a
// renewal. FindFriends treats any other number as a refusal.
constexpr int WasValid = 100, Renewed = 1;  // answers of `RequestFBData`

// Faults in the text are only logged; the caller gets the parsed value either way.
Engine::Json Parsed(const std::string& text) {
    Engine::Faults faults{.OnlyWhere = true};
    Engine::Json reply = Engine::Json::Parse(text, "the social network's reply", faults);
    if (faults) DebugUtil::Log(faults.Text());
    return reply;
}

FacebookManager::Friends FriendsIn(const std::string& reply) {
    FacebookManager::Friends friends;
    const Engine::Json people = Parsed(reply);
    for (const Engine::Json& person : people["data"].Items()) {
        const Engine::Json& picture = person["picture"]["data"];
        // The values must follow the order of the fields in FacebookFriendInfoModel, with height
        // before width. Both are int, so the compiler wouldn't notice a swap.
        friends.push_back({person["id"].ValueText(), person["name"].ValueText(), picture["url"].ValueText(),
                           int(picture["height"].Number()), int(picture["width"].Number()),
                           picture["is_silhouette"].Truth()});
    }
    DebugUtil::Log("Friends Count = {0}", friends.size());
    return friends;
}

void LogReply(const Engine::Pending<SocialReply>& reply) {
    if (!reply.Failed()) DebugUtil::Log("the social network has answered: {0}", reply.Value().Error);
}

}  // namespace

FacebookManager::FacebookManager()
    : m_SignIn(Plexor::SDK::GetInstance().loginService, Plexor::SDK::GetInstance().loginDispatcher,
               {.Login = {"facebook登录失败{0}", "点击faceBook登录返回error： 错误码为：  0"},
                .Logout = {"解绑facebook失败{0}", "解绑facebook成功"},
                .Reauth = {"重新绑定facebook失败{0}", "重新绑定facebook成功"}}) {}

// Built anew from the configuration on each call, so a changed switch counts from the next
// sign-in. With only the login token and the friend list switched on, the result is {1, 4}.
std::vector<int> FacebookManager::Permissions() {
    const ConfigurationController& settings = ConfigurationController::Instance();
    std::vector<int> permissions;
    if (settings.kUserPermissionLoginToken) permissions.push_back(1);
    if (settings.kUserPermissionBasicInfo) permissions.push_back(2);
    if (settings.kUserPermissionPublish) permissions.push_back(3);
    if (settings.kUserPermissionFriendList) permissions.push_back(4);
    return permissions;
}

void FacebookManager::GetFBFriendInGame(Engine::Listener<const Friends&> action) {
    DebugUtil::Log("GetFBFriendInGame");
    FindFriends("me/friends?fields=id,name,picture", std::move(action));
}

void FacebookManager::GetFBFriendInvitable(Engine::Listener<const Friends&> action) {
    FindFriends("/me/invitable_friends?fields=id,name,picture", std::move(action));
}

void FacebookManager::FindFriends(const std::string& path, Engine::Listener<const Friends&> action) {
    if (!AccountManager::Instance().HasBindFacebook()) return action({});
    // With 100 the friends are asked for at once, with 1 the renewal is reported first, and with 0
    // the failure is reported and `action` gets an empty list. When the token is inactive this
    // closure isn't called, and so neither is `action`.
    RequestFBData(Engine::BindClosure(*this, [this, path, action](int code) {
        if (code == Renewed) {
            RaiseAndReport<ReauthFacebookDataAccessSuccessEvent>(
                BiEventCommon::COMMON_GAME_EVENT_TYPE_REAUTH_FACEBOOK_DATA_ACCESS_SUCCESS);
        } else if (code != WasValid) {
            RaiseAndReport<ReauthFacebookDataAccessFailureEvent>(
                BiEventCommon::COMMON_GAME_EVENT_TYPE_REAUTH_FACEBOOK_DATA_ACCESS_FAILURE);
            return action({});
        }
        AskForFriends(path, action);
    }));
}

void FacebookManager::AskForFriends(const std::string& path, Engine::Listener<const Friends&> action) {
    Engine::SocialLogin::Current()
        .Ask("GET", path, {})
        .Then(Engine::BindClosure(*this, [this, action](const Engine::Pending<SocialReply>& answer) {
            // A call that failed has no value to read, so it is turned into a reply with an error
            // text and handled like an error from the network.
            const SocialReply reply = answer.Failed() ? SocialReply{"no answer", ""} : answer.Value();
            if (reply.Error.empty()) return action(FriendsIn(reply.Text));
            DebugUtil::Log("Error fetching friends : " + reply.Error);
            // The caller gets its empty list first; the check after it may raise an event that
            // asks the player for consent.
            action({});
            CheckGraphAPIError(reply);
        }));
}

void FacebookManager::RequestFBData(Engine::Listener<int> action) {
    // The token is tested before the data access, and an inactive one ends the call with an event
    // instead of a code. Only with an active token does `action` get 100 here or go to the native
    // bridge, which answers later.
    if (!HalvexNativeBridge::isFaceBookAccessTokenActive()) {
        DebugUtil::Log(" AccessToken is inactive, need ReauthFacebookAccessToken");
        return RaiseAndReport<ReauthFacebookAccessTokenComfirmEvent>(
            BiEventCommon::COMMON_GAME_EVENT_TYPE_REAUTH_FACEBOOK_ACCESS_TOKEN_COMFIRM);
    }
    if (!HalvexNativeBridge::isFacebookDataAccessExpired()) return action(WasValid);
    DebugUtil::Log(" DataAccess is Expired, need ReauthorizeFacebookDataAccess");
    RaiseAndReport<ReauthFacebookDataAccessPopEvent>(
        BiEventCommon::COMMON_GAME_EVENT_TYPE_REAUTH_FACEBOOK_DATA_ACCESS_POP);
    HalvexNativeBridge::ReauthorizeFacebookDataAccess(std::move(action));
}

void FacebookManager::CheckGraphAPIError(const SocialReply& reply) {
    BiEventCommon::ErrorEvent event;
    event.set_errno_("FacebookGraphAPIError");
    event.set_errmsg("error : " + reply.Error + " result : " + reply.Text);
    BIManager::Instance().SendErrorEvent(event);
    const Engine::Json answer = Parsed(reply.Text);
    const Engine::Json& error = answer["error"];
    if (Engine::Utf16::ToLower(error["type"].ValueText()) != "oauthexception") return;
    // Both codes are compared as text. With 190 and 460 the event below is raised whatever the
    // setting; with 190 and another subcode it is raised only when
    // ReauthFacebookAccessTokenCareCode is false.
    const bool passwordChanged = error["code"].ValueText() == "190" && error["error_subcode"].ValueText() == "460";
    if (ReauthFacebookAccessTokenCareCode && !passwordChanged) return;
    EventManager::Instance().Trigger<ReauthFacebookAccessTokenComfirmEvent>().Trigger();
}

bool FacebookManager::SendRequest(const std::vector<std::string>& facebookIds) {
    // front() below is undefined for an empty list, so that case has to end here.
    if (facebookIds.empty()) throw Engine::Error("a request needs somebody to go to");
    Engine::SocialLogin::Current()
        .Ask("POST", facebookIds.front() + "/apprequests", {{"action_type", "SEND"}, {"message", "Come play"}})
        .Then(Engine::Bind<&LogReply>());
    return false;
}

bool FacebookManager::AppRequest(const std::string& message) {
    Engine::SocialLogin::Current().ShowAppRequest(message).Then(Engine::Bind<&LogReply>());
    return true;
}

bool FacebookManager::MessangerShare(const std::string& linkUrl, const std::string& imageUrl, const std::string& pageId,
                                     const std::string& title, const std::string& subTitle,
                                     const std::string& buttonText) {
    return HalvexNativeBridge::FBMessagerShare(linkUrl, imageUrl, pageId, title, subTitle, buttonText);
}

bool FacebookManager::FeedShare(const std::string& link, const std::string& linkName, const std::string&,
                                const std::string& linkDescription, const std::string& picture, const std::string&) {
    // The dialog's outcome isn't looked at: true means only that it was asked for.
    Engine::SocialLogin::Current().ShowShareLink(link, linkName, linkDescription, picture);
    return true;
}

}  // namespace Halvexkit
