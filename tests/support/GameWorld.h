#pragma once

#include <vector>

#include "core/CoreKinds.h"
#include "core/assets/AddressableGameobjectPool.h"
#include "core/assets/SpritePackSystem.h"
#include "core/systems/HotfixSystem.h"
#include "core/systems/SystemController.h"
#include "core/time/MonoManager.h"
#include "core/time/TaskSystem.h"
#include "core/time/TimeScaleSystem.h"
#include "engine/app/World.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Objects.h"

namespace Ashvane {

inline void AddCoreSystems() {
    SystemController::Add<HotfixSystem>();
    SystemController::Add<AddressableGameobjectPool, HotfixSystem>();
    SystemController::Add<SpritePackSystem, HotfixSystem>();
    SystemController::Add<TaskSystem, HotfixSystem>();
    SystemController::Add<TimeScaleSystem, HotfixSystem>();
}

// A headless world with a MonoManager, as in the first scene. It has the systems that its `folders` add. They are made
// when a test first uses one, and start when the test calls `ScheduleAllSystem`.
class GameWorld : public Engine::World {
public:
    explicit GameWorld(std::string contentFolder = {}, std::vector<Setup> folders = {AddCoreKinds, AddCoreSystems})
        : World(std::move(contentFolder), std::move(folders)) {
        if (Engine::LayerIndex("Player") < 0) {  // small test contents don't define layers
            Engine::SetLayers({"Default", "UI", "Player", "Monster", "Interactor", "Pillar", "Bullet", "Ground"});
        }
        Engine::CreateObject("Game").Add<MonoManager>();
    }
};

}  // namespace Ashvane
