/*
 * Connects SignIn to the SDK's Apple login service, whose presence also decides whether Apple
 * sign-in is supported and may be offered.
 */
#include "kit/services/account/AppleLoginManager.h"

#include "kit/services/account/AccountManager.h"
#include "kit/services/plugins/SDK.h"

namespace Halvexkit {

AppleLoginManager::AppleLoginManager()
    : m_SignIn(Plexor::SDK::GetInstance().AppleLoginService, Plexor::SDK::GetInstance().AppleLoginDispatcher,
               {.Login = {"apple登录失败{0}", "点击apple登录返回error： 错误码为：  0"},
                .Logout = {"解绑apple失败{0}", "解绑apple成功"}}) {}

bool AppleLoginManager::IsCurrentPlatformSupported() { return bool(Plexor::SDK::GetInstance().AppleLoginService); }

// HasBindApple is false without the service too, so it can't replace the first test.
bool AppleLoginManager::CanShowAppleLogin() {
    return IsCurrentPlatformSupported() && !AccountManager::Instance().HasBindApple();
}

}  // namespace Halvexkit
