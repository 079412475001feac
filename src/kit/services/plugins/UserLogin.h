#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/PerWorld.h"
#include "kit/services/plugins/Constants.h"
#include "kit/services/plugins/ServiceProvider.h"

namespace Plexor {

enum class AD_Type;
enum class AD_Event_Type;

// A player as a login service knows him. Texts that it doesn't give are empty.
struct UserInfo {
    std::string userId, userName, userToken, email;
    int status = Constants::kLoginStatusNotLogin;
    std::vector<int> userPermissions;
    std::string appleIdentityToken, appleAuthorizationCode;

    // From texts in the order above, the permissions in one, with commas between them. None: there are no texts.
    // Throws when the status is no number.
    static std::optional<UserInfo> Decode(std::span<const std::string> texts, std::size_t startIndex);
};

struct SDKError {
    int err = Constants::kErrorSuccess;
    int channelErrno = 0;  // the service's own code
    std::string errmsg;

    std::string ToString() const;
};

// A login service. What it is asked for ends with an event of its dispatcher.
class IUserLogin : public IServiceProvider {
public:
    using Permissions = std::vector<int>;  // see `Constants`

    virtual const UserInfo* GetUserInfo() = 0;  // none before the login
    virtual int GetUserLoginStatus() { return Constants::kLoginStatusUnknown; }
    virtual void Login(const Permissions& allPermission) = 0;
    virtual void ReauthToken(const Permissions& allPermission) = 0;
    virtual bool CheckLoggedIn() = 0;
    virtual void RefreshUserInfo() {}
    virtual void ChangePermission(const Permissions& allPermission) {}
    virtual void Logout() = 0;

    // For the service's own analytics.
    virtual void LogAdEvent(AD_Type type, AD_Event_Type event) {}
    virtual void LogPurchaseEvent(double price, const std::string& currency, const std::string& productId) {}
};

// How the login services' operations end, on the main thread: the service's name, the player, and the error, if any.
class UserLoginDispatcher {
public:
    using Over = Ashvane::Engine::Event<const std::string&, const UserInfo*, const SDKError&>;

    static UserLoginDispatcher& GetInstance() { return Ashvane::Engine::PerWorld<UserLoginDispatcher>(); }

    Over onLoginOver, onLogoutOver, onRefreshUserInfoOver, onChangePermissionOver, onReauthAccessTokenOver;

    void ProcessLoginOver(const std::string& pluginId, const UserInfo* user, const SDKError& error) const {
        onLoginOver.Raise(pluginId, user, error);
    }
    void ProcessLogoutOver(const std::string& pluginId, const UserInfo* user, const SDKError& error) const {
        onLogoutOver.Raise(pluginId, user, error);
    }
    void ProcessRefreshUserInfoOver(const std::string& pluginId, const UserInfo* user, const SDKError& error) const {
        onRefreshUserInfoOver.Raise(pluginId, user, error);
    }
    void ProcessChangePermissionOver(const std::string& pluginId, const UserInfo* user, const SDKError& error) const {
        onChangePermissionOver.Raise(pluginId, user, error);
    }
    void ProcessReauthAccessTokenOver(const std::string& pluginId, const UserInfo* user, const SDKError& error) const {
        onReauthAccessTokenOver.Raise(pluginId, user, error);
    }
};

}  // namespace Plexor
