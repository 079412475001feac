/*
 * Plays the sounds of an effect at its beginning and end, and stretches it to a monster's body.
 * Destroy starts the closing sounds and then returns the object to the pool instead of deleting
 * it.
 */
#include "levels/MonsterEFInstance.h"

#include "core/assets/AddressableGameobjectPool.h"
#include "core/systems/SystemController.h"
#include "core/time/Timer.h"
#include "engine/data/Kinds.h"
#include "engine/scene/SceneObject.h"
#include "levels/DescribeMonsterEFInstance.h"
#include "sounds/AudioSystem.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, MonsterEFInstance);

namespace {

void PlayAudio(const std::vector<MonsterEFInstance::AudioInfo>& audios) {
    for (const MonsterEFInstance::AudioInfo& info : audios) {
        // Copies the entry, since a delayed sound can be due after the effect has ended.
        const auto play = [info] { SystemController::AudioSystem->Play2DSound(info.Audio, {}, false, info.Volume); };
        if (info.Delay > 0) {
            Timer::DelayAction(info.Delay, play);
        } else {
            play();
        }
    }
}

}  // namespace

void MonsterEFInstance::OnEnable() { PlayAudio(ActiveAudios); }

void MonsterEFInstance::Destroy() {
    PlayAudio(DestroyAudios);
    AddressableGameobjectPool::ReleaseGameObject(&Object());
}

void MonsterEFInstance::SetBodyType(Tables::BodyType bodyType) {
    if (!EFObject) return;
    const Engine::Vector2 scales[] = {ThinScale, MidScale, FatScale};
    const auto index = std::size_t(bodyType);
    // The number of the body type picks the scale; one beyond the three leaves the effect
    // unchanged.
    if (index >= std::size(scales)) return;
    Engine::Transform& place = EFObject->GetTransform();
    // The second number goes to z: {2, 3} at height 1 gives {2, 1, 3}.
    place.SetLocalScale({scales[index].x, place.LocalScale().y, scales[index].y});
}

}  // namespace Ashvane
