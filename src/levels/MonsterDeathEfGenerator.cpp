/*
 * Takes a death effect from the object pool, fits it to the monster's body and ends it after its
 * duration. The pool hands the object to a callback, which starts the task for the ending.
 */
#include "levels/MonsterDeathEfGenerator.h"

#include "core/assets/AddressableGameobjectPool.h"
#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "core/time/TimeDefine.h"
#include "levels/MonsterEFInstance.h"

namespace Ashvane {

namespace {

Engine::Routine DestroyLater(Engine::Ref<MonsterEFInstance> effect, float duration) {
    co_yield TimeDefine::GetSeconds(duration);
    // The object may have vanished during the wait, hence the reference and this test.
    if (effect) effect->Destroy();
}

}  // namespace

void MonsterDeathEfGenerator::GenerateEf(Tables::BodyType bodyType, Engine::Vector3 position) {
    const auto arrived = [bodyType](Engine::SceneObject* object) {
        auto* const effect = object->Get<MonsterEFInstance>();
        // Without the component, nothing would end the effect.
        if (effect == nullptr) return AddressableGameobjectPool::ReleaseGameObject(object);
        effect->SetBodyType(bodyType);
        Task::Create(DestroyLater(effect, effect->Duration));
    };
    // The callback holds the body type by value, because this call is over when the object
    // arrives.
    SystemController::AddressableGameobjectPool->GetGameObject("EF_Common_die01", position,
                                                               Engine::BindClosure(Engine::IdentityMark(), arrived));
}

}  // namespace Ashvane
