#pragma once

#include "cameras/CameraSystem.h"
#include "combat/BulletSystem.h"
#include "combat/CombatKinds.h"
#include "combat/DamageSystem.h"
#include "data/DataSystems.h"
#include "effects/EffectKinds.h"
#include "effects/VFXSystem.h"
#include "sounds/AudioSystem.h"
#include "sounds/SoundKinds.h"

namespace Ashvane {

inline void AddFightSystems() {  // call it after `AddDataSystems`
    SystemController::Add<AudioSystem, HotfixSystem>();
    SystemController::Add<VFXSystem, HotfixSystem>();
    SystemController::Add<CameraSystem, HotfixSystem>();
    SystemController::Add<DamageSystem, HotfixSystem>();
    SystemController::Add<BulletSystem, HotfixSystem>();
}

// A world for tests of hits and bullets.
class FightWorld : public GameWorld {
public:
    explicit FightWorld(std::string contentFolder = {})
        : GameWorld(std::move(contentFolder), {AddCoreKinds, AddEffectKinds, AddSoundKinds, AddCombatKinds,
                                               AddCoreSystems, AddDataSystems, AddFightSystems}) {}
};

}  // namespace Ashvane
