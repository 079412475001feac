#include "combat/bullets/modes/BulletModeHandler.h"

#include "combat/DamageSystem.h"
#include "combat/bullets/Bullet.h"
#include "combat/damage/DamageTaker.h"
#include "core/helpers/LayerDefine.h"
#include "core/systems/SystemController.h"
#include "effects/VFXSystem.h"
#include "engine/physics/Collider.h"
#include "variables/Variable.h"

namespace Ashvane {

void BulletModeHandler::DetectByCast() {
    const Engine::Vector3 way = m_Bullet->Movement().Movement;
    if (way == Engine::Vector3()) return DetectByOverlay();
    m_Bullet->Trigger().Cast(*m_Bullet, Normalize(way), Length(way));
}

void BulletModeHandler::DetectByOverlay() { m_Bullet->Trigger().Overlap(*m_Bullet); }

float BulletModeHandler::Value(const Variable& variable) const { return variable.FloatValue(m_Bullet->Variables()); }

bool BulletModeHandler::OnDetectedTarget(Engine::Collider& met) {
    const BulletDescriptor& descriptor = m_Bullet->Descriptor();
    const Engine::SceneObject& object = met.Object();
    if (descriptor.WillDestroyWhenHitWall && object.Layer == LayerDefine::Pillar().Index) {
        m_Bullet->DestroySelf(true);
        return true;
    }
    if (&met == m_Bullet->Collider() || !CanMakeDamage(object.InstanceId())) return false;
    const auto* const registration = object.Get<DamageTaker>();
    IDamageTaker* const taker = registration != nullptr ? registration->Taker() : nullptr;
    if (taker == nullptr) return false;
    const bool isBullet = dynamic_cast<const Bullet*>(taker) != nullptr;
    return (!isBullet || descriptor.CanDestroyOtherBullet) && Hit(met, *taker, isBullet);
}

bool BulletModeHandler::Hit(Engine::Collider& target, IDamageTaker& taker, bool isBullet) {
    const int id = target.Object().InstanceId();
    const Engine::Lease<Bullet> run = m_Bullet;
    const Pinned<IDamageCreator> creator = m_Bullet->Creator();  // pinned, since the listener may belong to the creator
    const Engine::Listener<IDamageTaker&> onHit = m_Bullet->OnHit();
    const std::string hitVFX = m_Bullet->Descriptor().HitVFX;
    const Engine::Vector3 point = target.ClosestOnBounds(m_Bullet->Position());
    const Engine::Quaternion rotation = m_Bullet->GetTransform().Rotation();
    const bool shows = !isBullet || ShowsHitsOnBullets();

    const DamageInfo info = m_Bullet->CreateDamageInfo(DamageOf(id));
    if (!DamageSystem::ApplyDamage(*m_Bullet->Maker(), taker, info)) return !run;
    const bool enough = run && !isBullet && OnMadeDamage(id);
    if (shows && !hitVFX.empty()) {
        Engine::Detach(SystemController::VFXSystem->GetInstance(hitVFX, point, rotation, 1));
    }
    if (shows) onHit(taker);
    return enough || !run;
}

}  // namespace Ashvane
