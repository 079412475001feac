#pragma once

#include <memory>
#include <string>

#include "actors/Actor.h"
#include "combat/area/DamageDetector.h"
#include "combat/bullets/emission/BulletEmitter.h"
#include "combat/bullets/emission/BulletLocator.h"
#include "core/pools/ObjectPool.h"
#include "engine/loop/Routine.h"

namespace Ashvane {

// One attack of the arena: an animation, and the area hit or the volley that comes of it. A skill's row says how strong
// it is.
class Blow {
public:
    int Skill = 0;
    std::string State, Audio;
    float StrikeTime = 0, Duration = 0;  // seconds since its beginning
    Ashvane::DamageMaterial Material = Ashvane::DamageMaterial::None;
    std::unique_ptr<DamageDetector> Area;
    Engine::Ref<BulletDescriptor> Bullet;
    std::unique_ptr<BulletLocator> Locator;
    BulletEmitterConfig Emitter;

    void Load();  // once, before the first use
    // Hurts those on other layers than the actor's. A hurt breaks it off as long as it hasn't struck.
    Engine::Routine Perform(Engine::Ref<Actor> actor) const;

private:
    void Strike(Actor& actor) const;
    void Sweep(Actor& actor, TargetFilter targets) const;
    void Shoot(Actor& actor, TargetFilter targets) const;
    float Value(std::string_view variable) const;

    VariableContainer* m_Variables = nullptr;  // from the skill's row; the pool's
};

}  // namespace Ashvane
