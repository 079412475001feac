#include "levels/objects/RemouldHammer.h"

#include "battle/InputSystem.h"
#include "core/systems/SystemController.h"
#include "engine/data/Kinds.h"
#include "levels/objects/DescribeInteractiveObject.h"
#include "screens/choices/RemouldAbilityChooseView.h"
#include "ui/ViewSystem.h"

DESCRIBE(Ashvane::RemouldHammer, (Ashvane::InteractiveObject), TargetMeshRenderer);

namespace Ashvane {

CONTENT_KIND(Engine::Component, RemouldHammer);

void RemouldHammer::InvokeInteractiveEvent() {
    SystemController::InputSystem->SetPlayerCanNotControl(
        InputSystem::ControlType::UIView);  // the screen gives it back
    SystemController::ViewSystem->Get<RemouldAbilityChooseView>(
        ViewFactory::ViewId::HammerAbilityChoose,
        Engine::BindClosure<RemouldAbilityChooseView*>(
            *this, [this](RemouldAbilityChooseView* view) { view != nullptr ? view->SetHammer(*this) : GiveUp(); }));
}

}  // namespace Ashvane
