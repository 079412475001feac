#pragma once

#include <vector>

#include "core/CoreKinds.h"
#include "core/time/MonoManager.h"
#include "engine/app/World.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Objects.h"

namespace Ashvane {

// A headless world with the object that calls the game's callbacks, as the first scene has it. The systems are made
// when a test first uses one; they start when it says so.
class GameWorld : public Engine::World {
public:
    explicit GameWorld(std::string contentFolder = {}, std::vector<Setup> folders = {AddCoreKinds})
        : World(std::move(contentFolder), std::move(folders)) {
        if (Engine::LayerIndex("Player") < 0) {  // small contents don't say
            Engine::SetLayers({"Default", "UI", "Player", "Monster", "Interactor", "Pillar", "Bullet", "Ground"});
        }
        Engine::CreateObject("Game").Add<MonoManager>();
    }
};

}  // namespace Ashvane
