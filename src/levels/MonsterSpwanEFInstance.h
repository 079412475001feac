#pragma once

#include "engine/scene/SceneObject.h"
#include "levels/MonsterEFInstance.h"

namespace Ashvane {

// What is seen before a monster comes, and when it comes.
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
