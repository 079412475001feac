#include "levels/Victory.h"

#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "engine/base/Identity.h"
#include "levels/GameLevelSystem.h"
#include "ui/SceneLoadSystem.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

namespace {

Engine::Routine ReturnToHub() {
    // A run that is resumed in the room of its victory still loads this room.
    while (SystemController::SceneLoadSystem->IsLoading()) co_yield Engine::Wait::Frame();
    SystemController::GameLevelSystem->LoadInitialLevel(HomeBackMode::LevelCompleted);
}

}  // namespace

// The screen leads to the hub by itself. Without it, this function has to.
void TellOfVictory() {
    const auto shown = [](ViewBase* view) {
        if (view == nullptr) Task::Create(ReturnToHub());
    };
    SystemController::ViewSystem->Show(ViewFactory::ViewId::BossKilledSentence,
                                       Engine::BindClosure(Engine::IdentityMark(), shown));
}

}  // namespace Ashvane
