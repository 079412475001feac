#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Tracked.h"
#include "engine/device/SocialLogin.h"
#include "kit/services/plugins/UserLogin.h"

namespace Plexor {

// The adapter of the social network's login. Results are reported through `SDK::loginDispatcher`.
class FacebookSDKPlugin : public IUserLogin, public Ashvane::Engine::Tracked {
public:
    void Initialize();

    static const Ashvane::Engine::SocialLogin::Token* GetAccessToken() {
        return Ashvane::Engine::SocialLogin::Current().CurrentToken();
    }
    static std::string GetAppId() { return Ashvane::Engine::SocialLogin::Current().AppId(); }

    const UserInfo* GetUserInfo() override { return m_UserInfo ? &*m_UserInfo : nullptr; }
    int GetUserLoginStatus() override { return m_UserInfo ? m_UserInfo->status : Constants::kLoginStatusUnknown; }
    bool CheckLoggedIn() override;
    // Succeeds at once with a valid token that has all permissions.
    void Login(const Permissions& allPermission) override;
    void ReauthToken(const Permissions& allPermission) override;
    void ChangePermission(const Permissions& allPermission) override;
    void RefreshUserInfo() override;  // fetches the player's name and address
    void Logout() override;
    void LogAdEvent(AD_Type type, AD_Event_Type event) override;
    void LogPurchaseEvent(double price, const std::string& currency, const std::string& productId) override;

private:
    using Result = Ashvane::Engine::SocialLogin::Result;
    using Process = decltype(&UserLoginDispatcher::ProcessLoginOver);
    using Ended = void (FacebookSDKPlugin::*)(const Result*);  // null: the login ended without a result

    static const Ashvane::Engine::SocialLogin::Token* ValidToken();
    template <Ended End> void LogIn(const Permissions& allPermission);
    void OnLoggedIn(const Result* result);
    void OnReauthorised(const Result* result);
    void OnPermissionChanged(const Result* result);
    void OnUserInfo(const Ashvane::Engine::SocialReply& reply);
    static void LogEvent(const std::string& name, const Ashvane::Engine::SocialLogin::Fields& parameters, double value);
    void TakeToken();
    void Tell(Process process, int error, int channelError, const std::string& text) const;
    void OnGameShown(bool isShown);

    std::optional<UserInfo> m_UserInfo;
    std::optional<float> m_LastTimeScale;  // set while pages of the network cover the game
};

}  // namespace Plexor
