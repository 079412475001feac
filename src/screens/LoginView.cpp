/*
 * Runs the title screen: showing it reports the launch, switches the music and displays a warning
 * about saved data if there is one. The button starts the login once.
 */
#include "screens/LoginView.h"

#include <utility>

#include "battle/MusicSystem.h"
#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "data/LocalizationSystem.h"
#include "engine/files/Settings.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "kit/bridge/BISystem.h"
#include "kit/bridge/HalvexSDKSystem.h"

namespace Ashvane {

SCREEN(Login, LoginView);

LoginView::LoginView(ViewFactory::ViewId viewId, Engine::SceneObject& root) : ViewBase(viewId, root) {
    Find<Engine::Button>("Button").Clicked.Add(Engine::Bind<&LoginView::OnBeginButtonClick>(*this));
    // Saving can fail while the screen is already open, so the notice is refreshed then too.
    SystemController::ArchiveSystem->SaveFailedEvent.Add(Engine::Bind<&LoginView::ShowNotice>(*this));
}

void LoginView::OnShow() {
    SystemController::BISystem->SendGameEvent(GameEventType::Launch);
    SystemController::MusicSystem->SwitchMode(MusicMode::Login);
    ShowNotice();
}

void LoginView::ShowNotice() {
    const ArchiveSystem& progress = *SystemController::ArchiveSystem;
    std::string& notice = Find<Engine::Text>("Notice").Content;
    // Unreadable data takes precedence over failed saving, since there is room for one notice.
    // With neither, the text stays as it was.
    if (progress.IsUnreadable() || Engine::Settings::AreUnreadable()) {
        notice = Localized(Tables::TextId::DataIsUnreadable);
    } else if (progress.CantSave()) {
        notice = Localized(Tables::TextId::ProgressIsntSaved);
    }
}

void LoginView::OnBeginButtonClick() {
    // Sets the flag and tests its old value in one step, so a second click neither reports the
    // start nor logs in again.
    if (std::exchange(m_AlreadyClickBeginButton, true)) return;
    FindObject("Button").SetActive(false);
    FindObject("Waiting").SetActive(true);
    SystemController::BISystem->SendGameEvent(GameEventType::Start);
    SystemController::HalvexSDKSystem->Login();
}

}  // namespace Ashvane
