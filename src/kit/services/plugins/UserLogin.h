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

// A player's account at a login service. Texts that the service doesn't give are empty.
struct UserInfo {
    std::string userId, userName, userToken, email;
    int status = Constants::kLoginStatusNotLogin;
    std::vector<int> userPermissions;
    std::string appleIdentityToken, appleAuthorizationCode;

    // Reads the texts in the order of the members above, with the permissions in one text, separated by commas. None
    // without texts. Throws when the status is no number.
    static std::optional<UserInfo> Decode(std::span<const std::string> texts, std::size_t startIndex);
};

struct SDKError {
    int err = Constants::kErrorSuccess;
    int channelErrno = 0;  // the service's own code
    std::string errmsg;

    std::string ToString() const;
};

// A login service. Each operation ends with an event of the service's dispatcher.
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

// Events for the ends of a login service's operations, raised on the main thread with the service's name, the player
// and the error, if any.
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
