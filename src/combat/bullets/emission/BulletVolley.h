#pragma once

#include "combat/bullets/BulletOrder.h"
#include "combat/bullets/emission/BulletEmitter.h"
#include "combat/bullets/emission/BulletLocator.h"
#include "combat/damage/IDamageMaker.h"
#include "engine/loop/Routine.h"

namespace Ashvane {

// A running volley. It may last longer than the ability that started it, but ends when its maker is destroyed.
class BulletVolley {
public:
    BulletVolley(IDamageMaker& maker, const BulletLocator& locator, const BulletOrder& order,
                 const BulletEmitter& emitter);

    static Engine::Routine Run(BulletVolley volley);

private:
    struct Pose {
        Engine::Vector3 Position;
        Engine::Quaternion Rotation;
    };

    Engine::Routine EmitOnce();
    Engine::Routine EmitPoints(int count);
    Engine::Routine EmitFan();
    int DrawEmissions() const;
    int DrawPoints() const;
    Engine::Vector3 BasePosition() const;
    Pose Locate(Engine::Quaternion rotation) const;  // applies the locator to the base position
    void Emit(const Pose& pose);

    Engine::Ref<IDamageMaker> m_Maker;
    const BulletLocator* m_Locator;
    BulletOrder m_Order;
    BulletEmitter m_Emitter;
    Pose m_Start;
};

}  // namespace Ashvane
