#include "core/assets/AddressableUtility.h"
#include "engine/data/Kinds.h"
#include "levels/GameLevelSystem.h"
#include "levels/objects/DescribeInteractiveObject.h"

namespace Ashvane {

// A reward that disappears when it is taken; it has no further effect.
class BuildingMaterials : public InteractiveObject {
public:
    ObjectType GetObjectType() const override { return ObjectType::Operation; }

    void InvokeInteractiveEvent() override {
        const Engine::Ref<GameLevelRoom> room = CurrentRoom();
        AddressableUtility::Release(&Object());
        if (room) room->OnRoomRewardAcquired();
    }
};

DESCRIBE(BuildingMaterials, (InteractiveObject));

CONTENT_KIND(Engine::Component, BuildingMaterials);

}  // namespace Ashvane
