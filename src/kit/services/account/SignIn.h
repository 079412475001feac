#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Listener.h"
#include "engine/base/Ref.h"
#include "engine/base/Tracked.h"
#include "kit/services/plugins/UserLogin.h"

namespace Halvexkit {

// What the player does at one login service. There is one pending callback: the next result of any kind takes it.
class SignIn : public Ashvane::Engine::Tracked {
public:
    using Callback = Ashvane::Engine::Listener<const std::string&, const Plexor::UserInfo*, const Plexor::SDKError&>;

    struct Outcome {  // what the log says; the error is put into the first one
        std::string_view Failed, Done;
    };
    struct Texts {
        Outcome Login, Logout, Reauth;
    };

    SignIn(const Ashvane::Engine::Ref<Plexor::IUserLogin>& service, Plexor::UserLoginDispatcher& dispatcher,
           const Texts& texts);

    bool IsLoggedIn() const;
    const Plexor::UserInfo* GetUserInfo(const std::vector<int>& permissions);  // none: a login has begun
    // Gives the player at once when he is logged in; then nobody is called.
    const Plexor::UserInfo* Login(const std::vector<int>& permissions, Callback callback);
    void ReauthToken(const std::vector<int>& permissions, Callback callback);
    void Logout(Callback callback);

private:
    Plexor::IUserLogin* Expect(Callback callback);  // none: there is no such service, which the callback hears
    template <Outcome Texts::* Kind>
    void Over(const std::string& pluginId, const Plexor::UserInfo* user, const Plexor::SDKError& error);

    const Ashvane::Engine::Ref<Plexor::IUserLogin>& m_Service;
    const Texts m_Texts;
    Callback m_Callback;
};

}  // namespace Halvexkit
