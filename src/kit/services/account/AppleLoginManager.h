#pragma once

#include "kit/runtime/Manager.h"
#include "kit/services/account/SignIn.h"

namespace Halvexkit {

// Sign-in with Apple.
class AppleLoginManager : public Manager<AppleLoginManager> {
public:
    AppleLoginManager();

    static bool IsCurrentPlatformSupported();
    static bool CanShowAppleLogin();  // Apple's sign-in exists here, and the player hasn't bound an account yet

    bool IsLoggedIn() const { return m_SignIn.IsLoggedIn(); }
    const Plexor::UserInfo* GetUserInfo() { return m_SignIn.GetUserInfo({}); }
    const Plexor::UserInfo* Login(SignIn::Callback callback) { return m_SignIn.Login({}, std::move(callback)); }
    void LogOut(SignIn::Callback callback) { m_SignIn.Logout(std::move(callback)); }

private:
    SignIn m_SignIn;
};

}  // namespace Halvexkit
