#pragma once

#include "levels/MonsterEFInstance.h"

namespace Ashvane {

// What is seen before a monster comes, and when it comes.
class MonsterSpwanEFInstance : public MonsterEFInstance {
public:
    Engine::Ref<Engine::SceneObject> FirstStageEF, SecondStageEF;
};

}  // namespace Ashvane
