#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Listener.h"
#include "engine/base/Ref.h"
#include "engine/base/Tracked.h"
#include "kit/services/plugins/UserLogin.h"

namespace Halvexkit {

// Sign-in at one login service. There is a single pending callback: the next result of any operation is passed to it.
class SignIn : public Ashvane::Engine::Tracked {
public:
    using Callback = Ashvane::Engine::Listener<const std::string&, const Plexor::UserInfo*, const Plexor::SDKError&>;

    struct Outcome {  // log lines; the error's text is put into `Failed`
        std::string_view Failed, Done;
    };
    struct Texts {
        Outcome Login, Logout, Reauth;
    };

    SignIn(const Ashvane::Engine::Ref<Plexor::IUserLogin>& service, Plexor::UserLoginDispatcher& dispatcher,
           const Texts& texts);

    bool IsLoggedIn() const;
    // Starts a login when the player isn't logged in.
    const Plexor::UserInfo* GetUserInfo(const std::vector<int>& permissions);
    // Returns the player at once when already logged in; then the callback isn't called.
    const Plexor::UserInfo* Login(const std::vector<int>& permissions, Callback callback);
    void ReauthToken(const std::vector<int>& permissions, Callback callback);
    void Logout(Callback callback);

private:
    Plexor::IUserLogin* Expect(Callback callback);  // none without such a service; then the callback has got an error
    template <Outcome Texts::* Kind>
    void Over(const std::string& pluginId, const Plexor::UserInfo* user, const Plexor::SDKError& error);

    const Ashvane::Engine::Ref<Plexor::IUserLogin>& m_Service;
    const Texts m_Texts;
    Callback m_Callback;
};

}  // namespace Halvexkit
