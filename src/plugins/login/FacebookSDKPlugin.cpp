#include "plugins/login/FacebookSDKPlugin.h"

#include <algorithm>

#include "engine/data/Faults.h"
#include "engine/data/Json.h"
#include "engine/loop/Time.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/services/plugins/SDK.h"
#include "plugins/ads/AdType.h"

namespace Plexor {

using Ashvane::Engine::Pending, Ashvane::Engine::SocialLogin, Ashvane::Engine::SocialReply;
using Halvexkit::DebugUtil;

namespace {

constexpr const char* Publish = "publish_actions";

std::vector<std::string> NamesOf(const IUserLogin::Permissions& permissions) {
    const auto isAsked = [&](int permission) { return std::ranges::count(permissions, permission) > 0; };
    std::vector<std::string> names;
    if (isAsked(IUserLogin::kUserPermissionBasicInfo)) names.insert(names.end(), {"public_profile", "email"});
    if (isAsked(IUserLogin::kUserPermissionPublish)) names.emplace_back(Publish);
    if (isAsked(IUserLogin::kUserPermissionFriendList)) names.emplace_back("user_friends");
    return names;
}

IUserLogin::Permissions NumbersOf(const std::vector<std::string>& names) {
    IUserLogin::Permissions numbers;
    for (const auto& [name, number] : {std::pair("public_profile", IUserLogin::kUserPermissionBasicInfo),
                                       std::pair(Publish, IUserLogin::kUserPermissionPublish),
                                       std::pair("user_friends", IUserLogin::kUserPermissionFriendList)}) {
        if (std::ranges::count(names, name) > 0) numbers.push_back(number);
    }
    return numbers;
}

}  // namespace

void FacebookSDKPlugin::Initialize() {
    m_PluginDefine = {"", "FaceBook", "1.0"};
    SocialLogin& network = SocialLogin::Current();
    network.GameShown.Add(Ashvane::Engine::Bind<&FacebookSDKPlugin::OnGameShown>(*this));
    if (network.IsStarted()) {
        network.Activate();
    } else {
        network.Start().Then(
            Ashvane::Engine::BindClosure<const Pending<>&>(*this, [&network](const Pending<>& started) {
                if (!started.Failed()) return network.Activate();
                DebugUtil::LogWarning("FacebookSDKPlugin ----> Failed to Initialize Facebook SDK");
            }));
    }
    DebugUtil::Log("FacebookSDKPlugin.Initialize ----> the fb appId is {0}", network.AppId());
}

// The game stands still behind the network's pages, however often they say that they lie over it.
void FacebookSDKPlugin::OnGameShown(bool isShown) {
    if (!isShown && !m_LastTimeScale) {
        m_LastTimeScale = Ashvane::Engine::Time::Scale();
        Ashvane::Engine::Time::SetScale(0);
    } else if (isShown && m_LastTimeScale) {
        Ashvane::Engine::Time::SetScale(*std::exchange(m_LastTimeScale, std::nullopt));
    }
}

const SocialLogin::Token* FacebookSDKPlugin::ValidToken() {
    const SocialLogin::Token* const token = SocialLogin::Current().CurrentToken();
    return token != nullptr && !token->IsExpired ? token : nullptr;
}

bool FacebookSDKPlugin::CheckLoggedIn() { return SocialLogin::Current().CurrentToken() != nullptr && m_UserInfo; }

void FacebookSDKPlugin::Tell(const UserLoginDispatcher::Over& event, int error, int channelError,
                             const std::string& text) const {
    event.Raise(m_PluginDefine.m_PluginName, m_UserInfo ? &*m_UserInfo : nullptr, {error, channelError, text});
}

void FacebookSDKPlugin::TakeToken() {
    const SocialLogin::Token* const token = ValidToken();
    if (token == nullptr) return;
    m_UserInfo->userToken = token->Text;
    m_UserInfo->userId = token->UserId;
    m_UserInfo->status = UserInfo::kLoginStatusUserLogin;
    m_UserInfo->userPermissions = NumbersOf(token->Permissions);
}

template <FacebookSDKPlugin::Ended End> void FacebookSDKPlugin::LogIn(const Permissions& allPermission) {
    const std::vector<std::string> names = NamesOf(allPermission);
    const auto ended = [this](const Pending<Result>& result) {
        (this->*End)(result.Failed() ? Result{false, "the login has failed"} : result.Value());
    };
    SocialLogin::Current()
        .LogIn(names, std::ranges::count(names, Publish) > 0)
        .Then(Ashvane::Engine::BindClosure<const Pending<Result>&>(*this, ended));
}

void FacebookSDKPlugin::Login(const Permissions& allPermission) {
    DebugUtil::Log("FacebookSDKPlugin.Login");
    if (const SocialLogin::Token* const token = ValidToken()) {
        DebugUtil::Log("FacebookSDKPlugin.Login ----> there is a existing token");
        bool isEnough = true;
        for (const std::string& name : NamesOf(allPermission)) {
            if (std::ranges::count(token->Permissions, name) > 0) continue;
            DebugUtil::Log("FacebookSDKPlugin.Login ----> permission {0} requested is not exists", name);
            isEnough = false;
        }
        if (isEnough) return OnLoggedIn({});
        DebugUtil::Log("FacebookSDKPlugin.Login ----> because permission not satisfy, we still will login.");
    }
    LogIn<&FacebookSDKPlugin::OnLoggedIn>(allPermission);
}

// A sound token counts, whatever the network says of this login.
void FacebookSDKPlugin::OnLoggedIn(const Result& result) {
    const UserLoginDispatcher& hub = SDK::GetInstance().loginDispatcher;
    if (ValidToken() != nullptr) {
        m_UserInfo.emplace();
        TakeToken();
        return Tell(hub.onLoginOver, SDKError::kErrorSuccess, 0, "");
    }
    if (result.IsCancelled) {
        DebugUtil::Log("FacebookSDKPlugin.AuthCallback ----> login canceled");
        return Tell(hub.onLoginOver, SDKError::kErrorUserCanceled, 0, "user canceled");
    }
    DebugUtil::Log("FacebookSDKPlugin.AuthCallback ----> login error " + result.Error);
    Tell(hub.onLoginOver, SDKError::kErrorChannelError, -1, result.Error);
}

void FacebookSDKPlugin::ReauthToken(const Permissions& allPermission) {
    DebugUtil::Log("facebooksdk ReauthToken 1");
    LogIn<&FacebookSDKPlugin::OnReauthorised>(allPermission);
}

void FacebookSDKPlugin::OnReauthorised(const Result& result) {
    const UserLoginDispatcher::Over& over = SDK::GetInstance().loginDispatcher.onReauthAccessTokenOver;
    if (result.IsCancelled) {
        DebugUtil::Log("FacebookSDKPlugin.ReAuthCallback ----> login canceled");
        return Tell(over, SDKError::kErrorUserCanceled, 0, "ReAuthCallback user canceled");
    }
    if (ValidToken() != nullptr) {
        m_UserInfo.emplace();
        TakeToken();
        return Tell(over, SDKError::kErrorSuccess, 0, "");
    }
    DebugUtil::Log("FacebookSDKPlugin.ReAuthCallback ----> login error " + result.Error);
    Tell(over, SDKError::kErrorChannelError, -1, result.Error);
}

void FacebookSDKPlugin::ChangePermission(const Permissions& allPermission) {
    DebugUtil::Log("FacebookSDKPlugin.ChangePermission");
    LogIn<&FacebookSDKPlugin::OnPermissionChanged>(allPermission);
}

void FacebookSDKPlugin::OnPermissionChanged(const Result& result) {
    const UserLoginDispatcher::Over& over = SDK::GetInstance().loginDispatcher.onChangePermissionOver;
    if (result.IsCancelled) {
        DebugUtil::Log("FacebookSDKPlugin.PermissionCallback ----> permission canceled");
        Tell(over, SDKError::kErrorUserCanceled, 0, "user canceled");
    } else if (!result.Error.empty()) {
        DebugUtil::Log("FacebookSDKPlugin.PermissionCallback ----> permisssion error " + result.Error);
        Tell(over, SDKError::kErrorChannelError, -1, result.Error);
    } else if (!m_UserInfo) {
        Tell(over, SDKError::kErrorNotLogin, 0, "should login first");
    } else {
        TakeToken();
        Tell(over, SDKError::kErrorSuccess, 0, "");
    }
}

void FacebookSDKPlugin::RefreshUserInfo() {
    DebugUtil::Log("FacebookSDKPlugin.Refreshing UserInfo");
    SocialLogin::Current()
        .Ask("GET", "/me?fields=name,id,email,picture", {})
        .Then(
            Ashvane::Engine::BindClosure<const Pending<SocialReply>&>(*this, [this](const Pending<SocialReply>& reply) {
                OnUserInfo(reply.Failed() ? SocialReply{"the request has failed", ""} : reply.Value());
            }));
}

void FacebookSDKPlugin::OnUserInfo(const SocialReply& reply) {
    const UserLoginDispatcher::Over& over = SDK::GetInstance().loginDispatcher.onRefreshUserInfoOver;
    if (!reply.Error.empty()) return Tell(over, SDKError::kErrorChannelError, -1, reply.Error);
    if (!m_UserInfo) return Tell(over, SDKError::kErrorNotLogin, 0, "should login first");
    Ashvane::Engine::Faults faults{.OnlyWhere = true};
    const Ashvane::Engine::Json person = Ashvane::Engine::Json::Parse(reply.Text, "the social network's reply", faults);
    m_UserInfo->userName = person["name"].ValueText();
    m_UserInfo->email = person["email"].ValueText();
    Tell(over, SDKError::kErrorSuccess, 0, "");
}

void FacebookSDKPlugin::Logout() {
    SocialLogin::Current().LogOut();
    m_UserInfo.reset();
    Tell(SDK::GetInstance().loginDispatcher.onLogoutOver, SDKError::kErrorSuccess, 0, "");
}

void FacebookSDKPlugin::LogAdEvent(AD_Type type, AD_Event_Type event) {
    if (type != AD_Type::Interstitial && type != AD_Type::RewardVideo) {
        return DebugUtil::LogWarning("Ad Type Not Supported");
    }
    if (!SocialLogin::Current().IsStarted()) return;
    SocialLogin::Current().LogEvent(event == AD_Event_Type::Click ? "AdClick" : "AdImpression",
                                    {{"ad_type", type == AD_Type::Interstitial ? "Interstitial" : "Rewarded"}});
}

}  // namespace Plexor
