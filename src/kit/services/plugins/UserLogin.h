#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"

namespace Plexor {

// A player as a login service knows him. Texts that it doesn't give are empty.
struct UserInfo {
    std::string userId, userName, userToken, email;
    std::string appleIdentityToken, appleAuthorizationCode;
};

struct SDKError {
    static constexpr int kErrorSuccess = 0, kErrorUserCanceled = 3, kErrorUnknown = 5;

    int err = kErrorSuccess;
    int channelErrno = 0;  // the service's own code
    std::string errmsg;
};

// A login service. What it is asked for ends with an event of its dispatcher.
class IUserLogin {
public:
    virtual ~IUserLogin() = default;
    virtual const UserInfo* GetUserInfo() = 0;  // none before the login
    virtual bool CheckLoggedIn() = 0;
    virtual void Login(const std::vector<int>& allPermission) = 0;
    virtual void ReauthToken(const std::vector<int>& allPermission) = 0;
    virtual void Logout() = 0;
};

// How the login services' operations end, on the main thread: the service's name, the player, and the error, if any.
class UserLoginDispatcher {
public:
    using Over = Ashvane::Engine::Event<const std::string&, const UserInfo*, const SDKError&>;

    Over onLoginOver, onLogoutOver, onReauthAccessTokenOver;
};

}  // namespace Plexor
