/*
 * Defines a reward that adds the value of its prop row to two health attributes, tells the room
 * that its reward was taken, and hides itself. OnStart attaches a notifier that marks the
 * crystal's position under the flagstone type.
 */
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "engine/data/Kinds.h"
#include "levels/GameLevelSystem.h"
#include "levels/objects/DescribeInteractiveObject.h"
#include "sounds/AudioSystem.h"
#include "ui/PositionNotifier.h"

namespace Ashvane {

// Raises the hero's current and maximum health.
class BloodCrystal : public InteractiveObject {
public:
    ObjectType GetObjectType() const override { return ObjectType::Operation; }

    void OnTriggered() override {
        InteractiveObject::OnTriggered();
        if (TriggeredAnimators) SystemController::AudioSystem->Play2DSound("AU_Reward_Interactive");
    }

    void InvokeInteractiveEvent() override {
        PlayerActor* const hero = Hero();
        const auto* const row = Table().PropByType.Find(Tables::PropType::BloodCrystal);
        // Without a hero or a row no health is added, but the reward still counts as taken and the
        // crystal still disappears.
        if (hero != nullptr && row != nullptr) {
            // With a Value of 20, a hero at 100 of 100 ends at 120 of 120.
            hero->AddToAttribute(AttributeType::MaxHealth, float(row->Value));  // first: it limits the current health
            hero->AddToAttribute(AttributeType::CurrentHealth, float(row->Value));
        }
        if (GameLevelRoom* const room = CurrentRoom()) room->OnRoomRewardAcquired();
        SystemController::AudioSystem->Play2DSound("AU_UI_RewardAbsorb");
        Object().SetActive(false);
    }

protected:
    void OnStart() override { Object().Add<PositionNotifier>().SetData(NotifyObjectType::Flagstone, GetTransform()); }
};

DESCRIBE(BloodCrystal, (InteractiveObject));

CONTENT_KIND(Engine::Component, BloodCrystal);

}  // namespace Ashvane
