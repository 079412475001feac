#include "kit/services/account/AppleLoginManager.h"

#include "kit/services/account/AccountManager.h"
#include "kit/services/plugins/SDK.h"

namespace Halvexkit {

AppleLoginManager::AppleLoginManager()
    : m_SignIn(Plexor::SDK::GetInstance().AppleLoginService, Plexor::SDK::GetInstance().AppleLoginDispatcher) {}

bool AppleLoginManager::IsCurrentPlatformSupported() { return bool(Plexor::SDK::GetInstance().AppleLoginService); }

bool AppleLoginManager::CanShowAppleLogin() {
    return IsCurrentPlatformSupported() && !AccountManager::Instance().HasBindApple();
}

}  // namespace Halvexkit
