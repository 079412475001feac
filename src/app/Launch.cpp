/*
 * Sets the frame rate, starts all systems and begins loading the abilities and the miscellaneous
 * configuration side by side. Once the systems have finished, a routine waits for the abilities
 * and then shows the login view.
 */
#include "app/Launch.h"

#include "abilities/AbilityCatalogue.h"
#include "battle/MiscConfiguration.h"
#include "core/debug/GuiConsole.h"
#include "core/systems/SystemController.h"
#include "engine/data/Kinds.h"
#include "engine/loop/Time.h"
#include "engine/scene/StartRoutine.h"
#include "screens/debug/GmView.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, Launch);

void Launch::OnStart() {
    Engine::Time::SetTargetFrameRate(30);
    GuiConsole::AddCommand("GM", Engine::Bind<&GmView::Call>());
    // Must come before the scheduling, or a quick finish could go unheard and the login view would
    // never open.
    SystemController::AllSystemFinished().Add(Engine::Bind<&Launch::AllSystemFinished>(*this));
    SystemController::ScheduleAllSystem();
    AbilityCatalogue::Preload();
    MiscConfiguration::PreLoad();
}

void Launch::AllSystemFinished() { Engine::StartRoutine(*this, Open()); }

// Waits for all abilities, since actors get theirs when they are set up.
Engine::Routine Launch::Open() {
    while (AbilityCatalogue::IsLoading()) co_yield Engine::Wait::Frame();
    SystemController::ViewSystem->Show(ViewFactory::ViewId::Login);
}

}  // namespace Ashvane
