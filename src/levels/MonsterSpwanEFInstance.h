#pragma once

#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "engine/scene/SceneObject.h"
#include "levels/MonsterEFInstance.h"

namespace Ashvane {

// The effect that announces a monster (first stage) and shows its arrival (second stage).
class MonsterSpwanEFInstance : public MonsterEFInstance {
public:
    Engine::Ref<Engine::SceneObject> FirstStageEF, SecondStageEF;

    void ShowStages(bool first, bool second) const {
        if (FirstStageEF) FirstStageEF->SetActive(first);
        if (SecondStageEF) SecondStageEF->SetActive(second);
    }
    void Close() const {  // the monster won't come
        ShowStages(false, true);
        auto* const stage = SecondStageEF ? SecondStageEF->Get<Engine::Animator>() : nullptr;
        if (stage != nullptr) stage->Play(Engine::NameHash("Close"));
    }

protected:
    void OnEnable() override {
        MonsterEFInstance::OnEnable();
        ShowStages(true, false);
    }
};

}  // namespace Ashvane
