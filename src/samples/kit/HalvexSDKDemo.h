#pragma once

#include <string_view>

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "kit/services/Fwd.h"

namespace Ashvane {

// Starts the client kit as a game does, and uses it from buttons: first to log in, then to change the profile and to
// play ads. The results are logged.
class HalvexSDKDemo : public Engine::Component {
public:
    static bool IsFirstTimeCreateAccount();  // true only at the first call on this device, which stores that

protected:
    void OnStart() override;

private:
    template <auto Method> void OnClick(std::string_view button);
    void Show(std::string_view panel, bool shown);
    void SetText(std::string_view path, const std::string& text);

    void EnterLogin() { Show("Login", true); }
    void ExitLogin() { Show("Login", false); }
    void EnterHall();
    void ExitHall() { Show("Hall", false); }
    void RefreshStorageUI();

    void LoginOnClick();
    void OnLogin(bool success);
    void OnSynced(bool success);
    void OnProfileConflict(const Halvexkit::ProfileConflictEvent& conflict);
    void SendLoginEvent();
    void DirtyStorage();
    void PlayRVOnClick();
    void OnPlayRV(bool watched, const std::string&);
    void PlayInterOnClick();

    Engine::Ref<Engine::SceneObject> m_Canvas;
};

}  // namespace Ashvane
