#include "app/Launch.h"

#include "abilities/AbilityCatalogue.h"
#include "battle/MiscConfiguration.h"
#include "core/systems/SystemController.h"
#include "engine/data/Kinds.h"
#include "engine/loop/Time.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, Launch);

void Launch::OnStart() {
    Engine::Time::SetTargetFrameRate(30);
    SystemController::AllSystemFinished().Add(Engine::Bind<&Launch::AllSystemFinished>(*this));
    SystemController::ScheduleAllSystem();
    AbilityCatalogue::Preload();
    MiscConfiguration::PreLoad();
}

void Launch::AllSystemFinished() { SystemController::ViewSystem->Show(ViewFactory::ViewId::Login); }

}  // namespace Ashvane
