#include "levels/objects/IntensifyGuava.h"

#include "battle/InputSystem.h"
#include "core/systems/SystemController.h"
#include "engine/data/Kinds.h"
#include "levels/objects/DescribeInteractiveObject.h"
#include "screens/choices/AbilityIntensifyView.h"
#include "ui/ViewSystem.h"

DESCRIBE(Ashvane::IntensifyGuava, (Ashvane::InteractiveObject), TargetMeshRenderer);

namespace Ashvane {

CONTENT_KIND(Engine::Component, IntensifyGuava);

void IntensifyGuava::InvokeInteractiveEvent() {
    SystemController::InputSystem->SetPlayerCanNotControl(
        InputSystem::ControlType::UIView);  // the screen gives it back
    SystemController::ViewSystem->Get<AbilityIntensifyView>(
        ViewFactory::ViewId::AbilityIntensify,
        Engine::BindClosure<AbilityIntensifyView*>(
            *this, [this](AbilityIntensifyView* view) { view != nullptr ? view->SetGuava(*this) : GiveUp(); }));
}

}  // namespace Ashvane
