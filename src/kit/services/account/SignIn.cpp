#include "kit/services/account/SignIn.h"

#include <utility>

#include "kit/runtime/DebugUtil.h"

namespace Halvexkit {

SignIn::SignIn(const Engine::Ref<Plexor::IUserLogin>& service, Plexor::UserLoginDispatcher& dispatcher)
    : m_Service(service) {
    dispatcher.onLoginOver.Add(Engine::Bind<&SignIn::Over>(*this));
    dispatcher.onLogoutOver.Add(Engine::Bind<&SignIn::Over>(*this));
    dispatcher.onReauthAccessTokenOver.Add(Engine::Bind<&SignIn::Over>(*this));
}

bool SignIn::IsLoggedIn() const { return m_Service && m_Service->CheckLoggedIn(); }

const Plexor::UserInfo* SignIn::GetUserInfo(const std::vector<int>& permissions) {
    if (!IsLoggedIn()) Login(permissions, {});
    return m_Service ? m_Service->GetUserInfo() : nullptr;
}

const Plexor::UserInfo* SignIn::Login(const std::vector<int>& permissions, Callback callback) {
    if (IsLoggedIn()) return m_Service->GetUserInfo();
    if (Plexor::IUserLogin* const service = Expect(std::move(callback))) service->Login(permissions);
    return nullptr;
}

void SignIn::ReauthToken(const std::vector<int>& permissions, Callback callback) {
    if (Plexor::IUserLogin* const service = Expect(std::move(callback))) service->ReauthToken(permissions);
}

void SignIn::Logout(Callback callback) {
    if (Plexor::IUserLogin* const service = Expect(std::move(callback))) service->Logout();
}

Plexor::IUserLogin* SignIn::Expect(Callback callback) {
    if (callback) m_Callback = std::move(callback);
    if (!m_Service) Over({}, nullptr, {Plexor::Constants::kErrorUnknown, 0, "there is no such login service here"});
    return m_Service.Get();
}

void SignIn::Over(const std::string& pluginId, const Plexor::UserInfo* user, const Plexor::SDKError& error) {
    DebugUtil::Log("a login service has answered: {0} {1}", error.err, error.errmsg);
    std::exchange(m_Callback, {})(pluginId, user, error);  // which may begin the next thing
}

}  // namespace Halvexkit
