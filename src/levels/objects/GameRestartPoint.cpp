#include "core/systems/SystemController.h"
#include "engine/data/Kinds.h"
#include "levels/GameLevelSystem.h"
#include "levels/objects/DescribeInteractiveObject.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

class GameRestartPoint : public InteractiveObject {  // ends the run as if the hero had died
public:
    ObjectType GetObjectType() const override { return ObjectType::Operation; }
    void InvokeInteractiveEvent() override {
        // The end of the run takes the hero's health, which the battle screen would show while he still stands there.
        SystemController::ViewSystem->Hide(ViewFactory::ViewId::GameMain);
        SystemController::GameLevelSystem->OnLevelFailure(0);
    }
};

DESCRIBE(GameRestartPoint, (InteractiveObject));

CONTENT_KIND(Engine::Component, GameRestartPoint);

}  // namespace Ashvane
