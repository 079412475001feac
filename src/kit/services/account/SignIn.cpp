/*
 * Runs login, logout and token renewal at one login service and passes each result to the callback
 * that is waiting. Expect stores the callback before an operation starts; the dispatcher's events
 * then lead to Over, which logs the result and hands it on. All operations share one slot, so a
 * new callback replaces one still waiting.
 */
#include "kit/services/account/SignIn.h"

#include <utility>

#include "kit/runtime/DebugUtil.h"

namespace Halvexkit {

// `m_Service` refers to the caller's own Ref, not to a copy: a service put there later is found,
// and the Ref has to outlive this object.
SignIn::SignIn(const Engine::Ref<Plexor::IUserLogin>& service, Plexor::UserLoginDispatcher& dispatcher,
               const Texts& texts)
    : m_Service(service), m_Texts(texts) {
    dispatcher.onLoginOver.Add(Engine::Bind<&SignIn::Over<&Texts::Login>>(*this));
    dispatcher.onLogoutOver.Add(Engine::Bind<&SignIn::Over<&Texts::Logout>>(*this));
    dispatcher.onReauthAccessTokenOver.Add(Engine::Bind<&SignIn::Over<&Texts::Reauth>>(*this));
}

bool SignIn::IsLoggedIn() const { return m_Service && m_Service->CheckLoggedIn(); }

const Plexor::UserInfo* SignIn::GetUserInfo(const std::vector<int>& permissions) {
    // The empty callback leaves a waiting one in place, because Expect stores only a callback that
    // is set.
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
    if (!m_Service) {
        // Reported at once, and as a failed login whichever operation was asked for, so the
        // callback isn't left waiting.
        Over<&Texts::Login>({}, nullptr, {Plexor::Constants::kErrorUnknown, 0, "there is no such login service here"});
    }
    return m_Service.Get();
}

template <SignIn::Outcome SignIn::Texts::* Kind>
void SignIn::Over(const std::string& pluginId, const Plexor::UserInfo* user, const Plexor::SDKError& error) {
    const Outcome& outcome = m_Texts.*Kind;
    if (error.err == Plexor::Constants::kErrorSuccess) {
        DebugUtil::Log(outcome.Done);
    } else {
        DebugUtil::Log(outcome.Failed, error.errmsg);
    }
    // Removed before the call, because the callback may start another operation.
    std::exchange(m_Callback, {})(pluginId, user, error);
}

}  // namespace Halvexkit
