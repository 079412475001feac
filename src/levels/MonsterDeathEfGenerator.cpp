#include "levels/MonsterDeathEfGenerator.h"

#include "core/assets/AddressableUtility.h"
#include "core/time/Task.h"
#include "core/time/TimeDefine.h"
#include "levels/MonsterEFInstance.h"

namespace Ashvane {

namespace {

Engine::Routine DestroyLater(Engine::Ref<MonsterEFInstance> effect, float duration) {
    co_yield TimeDefine::GetSeconds(duration);
    if (effect) effect->Destroy();
}

}  // namespace

void MonsterDeathEfGenerator::GenerateEf(Tables::BodyType bodyType, Engine::Vector3 position) {
    const auto arrived = [bodyType, position](Engine::SceneObject* object) {
        auto* const effect = object != nullptr ? object->Get<MonsterEFInstance>() : nullptr;
        if (effect == nullptr) return AddressableUtility::Release(object);  // nothing would ever end it
        object->GetTransform().SetPosition(position);
        effect->SetBodyType(bodyType);
        Task::Create(DestroyLater(effect, effect->Duration));
    };
    AddressableUtility::GetGameObject("EF_Common_die01",
                                      Engine::BindClosure<Engine::SceneObject*>(Engine::IdentityMark(), arrived));
}

}  // namespace Ashvane
