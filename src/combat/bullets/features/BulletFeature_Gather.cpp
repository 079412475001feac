#include <algorithm>
#include <array>

#include "combat/bullets/Bullet.h"
#include "combat/bullets/features/BulletFeature.h"
#include "combat/damage/IDamageTaker.h"
#include "core/helpers/LayerDefine.h"
#include "core/time/MonoManager.h"
#include "engine/base/Curve.h"
#include "engine/data/Kinds.h"
#include "engine/loop/Time.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "variables/DescribeVariables.h"

namespace Ashvane {

// Pulls actors on the ground towards the bullet.
class BulletFeature_Gather : public BulletFeature {
public:
    Engine::Curve SpeedByDistance = Engine::Curve::EaseInOut(0, 1, 1, 0);  // units per second; distance 1 is the radius
    float Radius = 5;

protected:
    void Enable(Bullet& bullet) const override;

private:
    class Pull;
};

DESCRIBE(BulletFeature_Gather, (), EnableAtCreate, SpeedByDistance, Radius);

CONTENT_KIND(BulletFeature, BulletFeature_Gather);

// The pull of one bullet, until the bullet ends.
class BulletFeature_Gather::Pull : public Engine::Tracked {
public:
    Pull(const BulletFeature_Gather& feature, Bullet& bullet)
        : m_SpeedByDistance(feature.SpeedByDistance),
          m_Radius(feature.Radius),
          m_Bullet(&bullet),
          m_Mask(bullet.TargetLayer() & (LayerDefine::Player().Mask | LayerDefine::Monster().Mask)) {}

    void Update() {
        const Engine::Vector3 center = m_Bullet->Position();
        std::array<Engine::Ref<Engine::Collider>, BulletTrigger::MaxHitCount> found;
        const int count = Engine::Physics::OverlapSphere(center, m_Radius, m_Mask, found);
        for (int i = 0; i < count; i++) {
            auto* const creature = found[i]->Object().Get<IDamageTaker>();
            const Engine::Vector3 way = center - found[i]->GetTransform().Position(), offset = {way.x, 0, way.z};
            const float distance = Length(offset);
            if (creature == nullptr || distance <= 0) continue;
            const float speed = m_SpeedByDistance(distance / m_Radius);
            creature->TranslatePosition(offset / distance * std::min(speed * Engine::Time::Delta(), distance));
        }
    }
    void Stop() { MonoManager::Instance().UnRegisterLateUpdate(Engine::Bind<&Pull::Update>(*this)); }

private:
    Engine::Curve m_SpeedByDistance;
    float m_Radius;
    Engine::Lease<Bullet> m_Bullet;
    int m_Mask;
};

void BulletFeature_Gather::Enable(Bullet& bullet) const {
    const auto pull = std::make_shared<Pull>(*this, bullet);
    MonoManager::Instance().RegisterLateUpdate(Engine::Bind<&Pull::Update>(pull));
    bullet.OnDestroyListener += Engine::Bind<&Pull::Stop>(pull);
}

}  // namespace Ashvane
