/*
 * Equips newly created bullets with an extra feature while an ability is held. The effect listens
 * to the bullet system, which reports bullets of all makers, and picks out those of its own
 * ability's damage maker and of the authored kind.
 */
#include "abilities/passivities/AbilityPassivity.h"
#include "abilities/passivities/PassivityEffect.h"
#include "combat/BulletSystem.h"
#include "combat/bullets/Bullet.h"
#include "core/systems/SystemController.h"
#include "engine/assets/AssetReferences.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// Adds a feature to all bullets of one kind that the ability's damage maker emits.
class AbilityPassivity_AttachBulletFeature : public AbilityPassivity {
public:
    Engine::Ref<BulletDescriptor> BulletID;
    std::unique_ptr<BulletFeature> Feature;

    void Enable(IAbilityBehaviour& behaviour) const override;

private:
    class Effect;
};

DESCRIBE(AbilityPassivity_AttachBulletFeature, (), BulletID, Feature);

CONTENT_KIND(AbilityPassivity, AbilityPassivity_AttachBulletFeature);

class AbilityPassivity_AttachBulletFeature::Effect : public PassivityEffect {
public:
    void Begin(const AbilityPassivity_AttachBulletFeature& passivity) {
        m_Passivity = &passivity;
        SystemController::BulletSystem->OnCreateBullet += Engine::Bind<&Effect::OnCreateBullet>(*this);
    }

protected:
    void Undo() override {
        // Binds the same method and object as Begin, so that the subscription made there is the
        // one removed.
        SystemController::BulletSystem->OnCreateBullet -= Engine::Bind<&Effect::OnCreateBullet>(*this);
    }

private:
    void OnCreateBullet(IDamageMaker& maker, Bullet& bullet) {
        // Both comparisons are by address: an equal descriptor that is another object doesn't
        // match.
        if (&maker != Ability().DamageMaker() || m_Passivity->BulletID != &bullet.Descriptor()) return;
        bullet.AttachFeature(*m_Passivity->Feature);
    }

    const AbilityPassivity_AttachBulletFeature* m_Passivity = nullptr;
};

void AbilityPassivity_AttachBulletFeature::Enable(IAbilityBehaviour& behaviour) const {
    // OnCreateBullet dereferences the feature without a check, so an effect must not begin without
    // one.
    if (Feature != nullptr) PassivityEffect::For<Effect>(behaviour).Begin(*this);
}

}  // namespace Ashvane
