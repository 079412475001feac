#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "kit/services/plugins/ServiceProvider.h"

namespace Plexor {

enum class AD_Type;
enum class AD_Event_Type;

// A player as a login service knows him. Texts that it doesn't give are empty.
struct UserInfo {
    static constexpr int kLoginStatusNotLogin = 0, kLoginStatusGuestLogin = 1, kLoginStatusUserLogin = 2,
                         kLoginStatusUnknown = 3;

    std::string userId, userName, userToken, email;
    int status = kLoginStatusNotLogin;
    std::vector<int> userPermissions;
    std::string appleIdentityToken, appleAuthorizationCode;
};

struct SDKError {
    static constexpr int kErrorSuccess = 0, kErrorUserCanceled = 3, kErrorUnknown = 5, kErrorChannelError = 8,
                         kErrorNotLogin = 10, kErrorDelayed = 13;

    int err = kErrorSuccess;
    int channelErrno = 0;  // the service's own code
    std::string errmsg;
};

// A login service. What it is asked for ends with an event of its dispatcher.
class IUserLogin : public IServiceProvider {
public:
    // What a login may ask for, by number.
    static constexpr int kUserPermissionLoginToken = 1, kUserPermissionBasicInfo = 2, kUserPermissionPublish = 3,
                         kUserPermissionFriendList = 4;
    using Permissions = std::vector<int>;

    virtual const UserInfo* GetUserInfo() = 0;  // none before the login
    virtual int GetUserLoginStatus() { return UserInfo::kLoginStatusUnknown; }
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

    Over onLoginOver, onLogoutOver, onRefreshUserInfoOver, onChangePermissionOver, onReauthAccessTokenOver;
};

}  // namespace Plexor
