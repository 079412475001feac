#pragma once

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

protected:
    void OnEnable() override {
        MonsterEFInstance::OnEnable();
        ShowStages(true, false);
    }
};

}  // namespace Ashvane
