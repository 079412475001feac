#pragma once

#include "combat/bullets/BulletOrder.h"
#include "combat/bullets/emission/BulletEmitter.h"
#include "combat/bullets/emission/BulletLocator.h"
#include "combat/damage/IDamageMaker.h"
#include "engine/loop/Routine.h"

namespace Ashvane {

// A volley while it lasts. It outlives the ability that began it, and ends with its maker.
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
    Pose Locate(Engine::Quaternion rotation) const;  // from the base position
    void Emit(const Pose& pose);

    Engine::Ref<IDamageMaker> m_Maker;
    const BulletLocator* m_Locator;
    BulletOrder m_Order;
    BulletEmitter m_Emitter;
    Pose m_Start;
};

}  // namespace Ashvane
