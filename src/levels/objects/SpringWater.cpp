/*
 * Heals the hero when the spring is used, then reports this to the run's data, the drama and the
 * room. By the time the event runs, `InteractiveObjectSystem` has already ended the interaction
 * and taken the button away.
 */
#include "levels/objects/SpringWater.h"

#include <algorithm>

#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "effects/VFXSystem.h"
#include "engine/data/Kinds.h"
#include "kit/bridge/BISystem.h"
#include "levels/DramaPlayer.h"
#include "levels/GameLevelSystem.h"
#include "levels/objects/DescribeInteractiveObject.h"
#include "levels/run/GameDataHandleSystem.h"
#include "sounds/AudioSystem.h"

namespace Ashvane {

void SpringWater::OnTriggered() {
    // The base plays the animations but no sound, because a spring is no level reward; so the
    // spring adds its own.
    InteractiveObject::OnTriggered();
    SystemController::AudioSystem->Play2DSound("AU_Fountain_Interactive_1");
    SystemController::BISystem->SendGameEvent(GameEventType::FirstSpringActive);
}

void SpringWater::InvokeInteractiveEvent() {
    SystemController::AudioSystem->Play2DSound("AU_Fountain_Interact_1");
    PlayerActor* const hero = Hero();
    if (hero != nullptr) {
        AttributeProperty& attribute = hero->Attribute();
        const float healed = attribute.GetValue(AttributeType::CurrentHealth) + RecoverHealth;
        // Health stops at the maximum: with 80 of 100, the usual 50 would give 130, and 100 is
        // set.
        attribute.SetValue(AttributeType::CurrentHealth,
                           std::min(healed, attribute.GetValue(AttributeType::MaxHealth)));
        SystemController::VFXSystem->CreateInstance("EF_common_heal", hero->GetTransform(), {}, {});
    }
    // From here on everything happens even without a hero, so the spring is used up all the same.
    SystemController::GameDataHandleSystem->GamePlay.OnRecoverBySpring();
    DramaPlayer::TryTriggerDrama(Tables::DramaTriggerType::RecoverBySpring, {}, -1, -1, true);
    if (GameLevelRoom* const room = CurrentRoom()) room->OnRoomRewardAcquired();
    Object().SetActive(false);
    SystemController::BISystem->SendGameEvent(GameEventType::FirstSpringInteract);
}

DESCRIBE(SpringWater, (InteractiveObject), RecoverHealth);

CONTENT_KIND(Engine::Component, SpringWater);

}  // namespace Ashvane
