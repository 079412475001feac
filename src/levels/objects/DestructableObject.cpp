/*
 * Gives an object of a room health, subtracts each hit from it and removes the object when nothing
 * is left. Radius and body material come from the shared placeholders in DamageTakerToDo.
 */
#include "combat/damage/DamageResult.h"
#include "combat/damage/DamageTakerToDo.h"
#include "combat/damage/IDamageTaker.h"
#include "core/systems/SystemController.h"
#include "effects/VFXInstance.h"
#include "effects/VFXSystem.h"
#include "engine/assets/AssetReferences.h"
#include "engine/data/Kinds.h"
#include "engine/scene/Objects.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

// A destructible object of a room.
class DestructableObject : public Engine::Component, public IDamageTaker {
public:
    float Health = 0;
    Engine::AddressOf<VFXInstance> DestroyVFX;

    int Layer() const override { return Object().Layer; }
    Engine::Vector3 Position() const override { return GetTransform().Position(); }
    Engine::Vector3 HitPosition() const override { return Position(); }
    float Radius() const override { return DamageTakerToDo::ToDoRadius(); }
    Tables::BodyMaterial Material() const override { return DamageTakerToDo::ToDoMaterial(); }
    // With the default Health of 0 the object reports that it can't be hit, so the health must be
    // set to a positive value.
    bool CanTakeDamage(DamageResult&) override { return Health > 0; }
    void TakeDamage(DamageResult& result) override {
        Health -= result.Damage;
        // Health may drop below zero: 30 less two hits of 20 gives 10, then -10, which destroys
        // the object.
        if (Health <= 0) DestroySelf();
    }

private:
    void DestroySelf() {
        if (!DestroyVFX.empty()) {
            VFXSystem& effects = *SystemController::VFXSystem;
            // Started while the object still exists, because the effect takes its place and
            // rotation; nothing here waits for it.
            Engine::Detach(effects.GetInstance(DestroyVFX, Position(), GetTransform().Rotation(), 1));
        }
        Object().SetActive(false);
        Engine::Destroy(Object());
    }
};

DESCRIBE(DestructableObject, (), Health, DestroyVFX);

CONTENT_KIND(Engine::Component, DestructableObject);

}  // namespace Ashvane
