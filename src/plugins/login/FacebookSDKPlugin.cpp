/*
 * Logs the player in through the social network, keeps a record of that player and reports each
 * outcome to the login dispatcher. `Login`, `ReauthToken` and `ChangePermission` go through the
 * one template `LogIn`, which hands the answer to the handler given as its argument. Handlers fill
 * `m_UserInfo` from the network's current token before they call `Tell`, so listeners see the new
 * state. The record exists from a successful login or reauthorisation until `Logout`, and
 * refreshing the player's details or changing permissions needs it.
 */
#include "plugins/login/FacebookSDKPlugin.h"

#include "engine/data/Faults.h"
#include "engine/data/Json.h"
#include "engine/loop/Time.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/services/plugins/SDK.h"
#include "plugins/ads/AdType.h"
#include "plugins/helpers/Sequences.h"

namespace Plexor {

using Ashvane::Engine::Pending, Ashvane::Engine::SocialLogin, Ashvane::Engine::SocialReply;
using Halvexkit::DebugUtil;
using IEnumerableExtensions::CheckContains;

namespace {

constexpr const char* Publish = "publish_actions";
constexpr const char* NoResult = "result is null, but token is illigal, this shouldn't happen";

// Turns the kit's permission numbers into the network's names. Basic information stands for two
// names, and numbers that aren't handled here are dropped without a message.
std::vector<std::string> NamesOf(const IUserLogin::Permissions& permissions) {
    const auto isAsked = [&](int permission) { return CheckContains(permissions, permission); };
    std::vector<std::string> names;
    if (isAsked(Constants::kUserPermissionBasicInfo)) names.insert(names.end(), {"public_profile", "email"});
    if (isAsked(Constants::kUserPermissionPublish)) names.emplace_back(Publish);
    if (isAsked(Constants::kUserPermissionFriendList)) names.emplace_back("user_friends");
    return names;
}

// The way back from `NamesOf`. "email" has no number of its own, so "public_profile" and "email"
// together give just the number for basic information.
IUserLogin::Permissions NumbersOf(const std::vector<std::string>& names) {
    IUserLogin::Permissions numbers;
    for (const auto& [name, number] : {std::pair("public_profile", Constants::kUserPermissionBasicInfo),
                                       std::pair(Publish, Constants::kUserPermissionPublish),
                                       std::pair("user_friends", Constants::kUserPermissionFriendList)}) {
        if (CheckContains(names, name)) numbers.push_back(number);
    }
    return numbers;
}

}  // namespace

void FacebookSDKPlugin::Initialize() {
    // `Tell` names this plugin in each result, so the definition is set before any request can be
    // made.
    m_PluginDefine = {"", Constants::FaceBook, "1.0"};
    SocialLogin& network = SocialLogin::Current();
    network.GameShown.Add(Ashvane::Engine::Bind<&FacebookSDKPlugin::OnGameShown>(*this));
    // A network that is already running needs only the activation. Otherwise the activation waits
    // for the start to succeed; a failed start is logged and not reported to the dispatcher.
    if (network.IsStarted()) {
        network.Activate();
    } else {
        network.Start().Then(Ashvane::Engine::BindClosure(*this, [&network](const Pending<>& started) {
            if (!started.Failed()) return network.Activate();
            SDK::FormatWarning("FacebookSDKPlugin ----> Failed to Initialize Facebook SDK");
        }));
    }
    DebugUtil::Log("FacebookSDKPlugin.Initialize ----> the fb appId is {0}", GetAppId());
}

// The game's clock stands still while pages of the network cover the game. The network may report that several times.
void FacebookSDKPlugin::OnGameShown(bool isShown) {
    // Only the first report of a cover saves the scale. A second one would save the 0 set here,
    // and the clock would never run again. With a scale of 1: covered saves 1 and sets 0, covered
    // again does nothing, shown sets 1.
    if (!isShown && !m_LastTimeScale) {
        m_LastTimeScale = Ashvane::Engine::Time::Scale();
        Ashvane::Engine::Time::SetScale(0);
    } else if (isShown && m_LastTimeScale) {
        // The exchange also empties the saved scale, so a repeated report that the game is shown
        // can't overwrite a scale that the game has set since.
        Ashvane::Engine::Time::SetScale(*std::exchange(m_LastTimeScale, std::nullopt));
    }
}

// Null both when there is no token and when it has expired, so callers need a single check.
const SocialLogin::Token* FacebookSDKPlugin::ValidToken() {
    const SocialLogin::Token* const token = GetAccessToken();
    return token != nullptr && !token->IsExpired ? token : nullptr;
}

// A token alone isn't enough: the record must exist too, and it is created only when a login or
// reauthorisation ends well. The log line tells about the token alone.
bool FacebookSDKPlugin::CheckLoggedIn() {
    const bool isLoggedIn = GetAccessToken() != nullptr;
    DebugUtil::Log("FB IsloggedIn is {0}", isLoggedIn);
    return isLoggedIn && m_UserInfo;
}

// `process` selects the dispatcher's method and thereby the kind of result. The user is null when
// nobody is logged in. The pointer leads to a local copy, so a listener that needs the data after
// the call must copy it.
void FacebookSDKPlugin::Tell(Process process, int error, int channelError, const std::string& text) const {
    const UserLoginDispatcher& hub = SDK::GetInstance().loginDispatcher;
    const std::optional<UserInfo> user = m_UserInfo;  // a copy: a listener may log the player out
    (hub.*process)(m_PluginDefine.m_PluginName, user ? &*user : nullptr, {error, channelError, text});
}

// `m_UserInfo` must hold a record before this is called, as it is dereferenced without a check;
// callers create or test it first. Without a valid token the record stays as it is. The name and
// email are left alone, since they come from `RefreshUserInfo`.
void FacebookSDKPlugin::TakeToken() {
    const SocialLogin::Token* const token = ValidToken();
    if (token == nullptr) return;
    m_UserInfo->userToken = token->Text;
    m_UserInfo->userId = token->UserId;
    m_UserInfo->status = Constants::kLoginStatusUserLogin;
    m_UserInfo->userPermissions = NumbersOf(token->Permissions);
}

// The handler is a template argument, so the three kinds of login share this request. A failed
// request reaches the handler as null. The result belongs to the pending answer, so handlers use
// it during the call and don't keep it.
template <FacebookSDKPlugin::Ended End> void FacebookSDKPlugin::LogIn(const Permissions& allPermission) {
    const std::vector<std::string> names = NamesOf(allPermission);
    const auto ended = [this](const Pending<Result>& result) {
        (this->*End)(result.Failed() ? nullptr : &result.Value());
    };
    SocialLogin::Current().LogIn(names, CheckContains(names, Publish)).Then(Ashvane::Engine::BindClosure(*this, ended));
}

// A valid token with all the names saves a trip to the network. If it has "public_profile" and
// "email" and the friend list is asked for as well, "user_friends" is missing and a new login
// starts. With an empty list of permissions any valid token will do.
void FacebookSDKPlugin::Login(const Permissions& allPermission) {
    DebugUtil::Log("FacebookSDKPlugin.Login");
    if (const SocialLogin::Token* const token = ValidToken()) {
        DebugUtil::Log("FacebookSDKPlugin.Login ----> there is a existing token");
        bool isEnough = true;
        for (const std::string& name : NamesOf(allPermission)) {
            // The loop doesn't stop at the first missing name, so the log shows all of them.
            if (CheckContains(token->Permissions, name)) continue;
            DebugUtil::Log("FacebookSDKPlugin.Login ----> permission {0} requested is not exists", name);
            isEnough = false;
        }
        // Null is fine here, because `OnLoggedIn` looks at the token before it looks at the
        // result.
        if (isEnough) return OnLoggedIn(nullptr);
        DebugUtil::Log("FacebookSDKPlugin.Login ----> because permission not satisfy, we still will login.");
    }
    LogIn<&FacebookSDKPlugin::OnLoggedIn>(allPermission);
}

// With a valid token the login has succeeded, whatever its result says.
void FacebookSDKPlugin::OnLoggedIn(const Result* result) {
    constexpr Process over = &UserLoginDispatcher::ProcessLoginOver;
    if (ValidToken() != nullptr) {
        // Starts from an empty record, so nothing of an earlier player remains. The name and email
        // are therefore empty until `RefreshUserInfo` has been answered. It has to come before
        // `TakeToken`, which writes into the record.
        m_UserInfo.emplace();
        TakeToken();
        return Tell(over, Constants::kErrorSuccess, 0, "");
    }
    if (result == nullptr) {
        SDK::FormatWarning("FacebookSDKPlugin.AuthCallback ----> {0}", NoResult);
        return Tell(over, Constants::kErrorUnknown, 0, NoResult);
    }
    if (result->IsCancelled) {
        DebugUtil::Log("FacebookSDKPlugin.AuthCallback ----> login canceled");
        return Tell(over, Constants::kErrorUserCanceled, 0, "user canceled");
    }
    // What is left is a result that wasn't cancelled and yet brought no valid token. The network's
    // own text goes to the listener with the channel error -1.
    DebugUtil::Log("FacebookSDKPlugin.AuthCallback ----> login error " + result->Error);
    Tell(over, Constants::kErrorChannelError, -1, result->Error);
}

// Unlike `Login`, this asks the network even when the present token is valid.
void FacebookSDKPlugin::ReauthToken(const Permissions& allPermission) {
    DebugUtil::Log("facebooksdk ReauthToken 1");
    LogIn<&FacebookSDKPlugin::OnReauthorised>(allPermission);
}

void FacebookSDKPlugin::OnReauthorised(const Result* result) {
    constexpr Process over = &UserLoginDispatcher::ProcessReauthAccessTokenOver;
    // A missing or cancelled result is handled before the token is looked at, the reverse of
    // `OnLoggedIn`. The token from the earlier login may still be valid, and would make a
    // cancelled request look like a success.
    if (result == nullptr) {
        SDK::FormatWarning("FacebookSDKPlugin.ReAuthCallback ----> {0}", NoResult);
        return Tell(over, Constants::kErrorUnknown, 0, std::string("ReAuthCallback ") + NoResult);
    }
    if (result->IsCancelled) {
        DebugUtil::Log("FacebookSDKPlugin.ReAuthCallback ----> login canceled");
        return Tell(over, Constants::kErrorUserCanceled, 0, "ReAuthCallback user canceled");
    }
    if (ValidToken() != nullptr) {
        m_UserInfo.emplace();
        TakeToken();
        return Tell(over, Constants::kErrorSuccess, 0, "");
    }
    DebugUtil::Log("FacebookSDKPlugin.ReAuthCallback ----> login error " + result->Error);
    Tell(over, Constants::kErrorChannelError, -1, result->Error);
}

void FacebookSDKPlugin::ChangePermission(const Permissions& allPermission) {
    DebugUtil::Log("FacebookSDKPlugin.ChangePermission");
    LogIn<&FacebookSDKPlugin::OnPermissionChanged>(allPermission);
}

// The record is updated in place and not replaced, so the name and email survive a change of
// permissions. Success isn't compared with what was asked for: a listener finds the permissions of
// the token in `userPermissions`.
void FacebookSDKPlugin::OnPermissionChanged(const Result* result) {
    constexpr Process over = &UserLoginDispatcher::ProcessChangePermissionOver;
    if (result == nullptr) {
        Tell(over, Constants::kErrorUnknown, 0, NoResult);
    } else if (result->IsCancelled) {
        DebugUtil::Log("FacebookSDKPlugin.PermissionCallback ----> permission canceled");
        Tell(over, Constants::kErrorUserCanceled, 0, "user canceled");
    } else if (!result->Error.empty()) {
        DebugUtil::Log("FacebookSDKPlugin.PermissionCallback ----> permisssion error " + result->Error);
        Tell(over, Constants::kErrorChannelError, -1, result->Error);
    } else if (!m_UserInfo) {
        Tell(over, Constants::kErrorNotLogin, 0, "should login first");
    } else {
        TakeToken();
        Tell(over, Constants::kErrorSuccess, 0, "");
    }
}

// A request that fails outright is turned into a reply with an error text, so `OnUserInfo` reports
// it in the same way as an error from the network.
void FacebookSDKPlugin::RefreshUserInfo() {
    DebugUtil::Log("FacebookSDKPlugin.Refreshing UserInfo");
    SocialLogin::Current()
        .Ask("GET", "/me?fields=name,id,email,picture", {})
        .Then(Ashvane::Engine::BindClosure(*this, [this](const Pending<SocialReply>& reply) {
            OnUserInfo(reply.Failed() ? SocialReply{"the request has failed", ""} : reply.Value());
        }));
}

// The record is tested when the reply arrives and not when the request is sent, because the player
// may log out in between. Each path ends in exactly one `Tell`.
void FacebookSDKPlugin::OnUserInfo(const SocialReply& reply) {
    constexpr Process over = &UserLoginDispatcher::ProcessRefreshUserInfoOver;
    if (reply.IsCancelled) return Tell(over, Constants::kErrorUserCanceled, 0, "canceled");
    if (!reply.Error.empty()) return Tell(over, Constants::kErrorChannelError, -1, reply.Error);
    if (!m_UserInfo) return Tell(over, Constants::kErrorNotLogin, 0, "should login first");
    Ashvane::Engine::Faults faults{.OnlyWhere = true};
    const Ashvane::Engine::Json person = Ashvane::Engine::Json::Parse(reply.Text, "the social network's reply", faults);
    // A member that is absent or isn't text gives an empty string, which replaces the earlier
    // value. The player may, for instance, not have shared an email.
    const auto textOf = [&](const char* name) { return person[name].IsText() ? person[name].ValueText() : ""; };
    m_UserInfo->userName = textOf("name");
    m_UserInfo->email = textOf("email");
    Tell(over, Constants::kErrorSuccess, 0, "");
}

// The record is dropped before the report, so listeners get a null user. Success is reported at
// once, and the token isn't checked again.
void FacebookSDKPlugin::Logout() {
    SocialLogin::Current().LogOut();
    m_UserInfo.reset();
    Tell(&UserLoginDispatcher::ProcessLogoutOver, Constants::kErrorSuccess, 0, "");
}

// Only interstitials and rewarded videos, shown or clicked, are logged; anything else ends in a
// warning. A click on a rewarded video becomes "AdClick" with "ad_type" set to "Rewarded" and the
// value 1. The choices below have two outcomes each, so a type or event newly let through by these
// checks needs its own name there.
void FacebookSDKPlugin::LogAdEvent(AD_Type type, AD_Event_Type event) {
    if (type != AD_Type::Interstitial && type != AD_Type::RewardVideo) {
        return DebugUtil::LogWarning("Ad Type Not Supported");
    }
    if (event != AD_Event_Type::Impression && event != AD_Event_Type::Click) {
        return DebugUtil::LogWarning("Ad Event Type Not Supported");
    }
    LogEvent(event == AD_Event_Type::Click ? "AdClick" : "AdImpression",
             {{"ad_type", type == AD_Type::Interstitial ? "Interstitial" : "Rewarded"}}, 1);
}

// The price travels as the event's value, while the currency and product are parameters.
void FacebookSDKPlugin::LogPurchaseEvent(double price, const std::string& currency, const std::string& productId) {
    LogEvent("Purchase", {{"currency", currency}, {"product_id", productId}}, price);
}

// Events that come before the network has started are dropped, not kept for later.
void FacebookSDKPlugin::LogEvent(const std::string& name, const SocialLogin::Fields& parameters, double value) {
    if (SocialLogin::Current().IsStarted()) SocialLogin::Current().LogEvent(name, parameters, value);
}

}  // namespace Plexor
