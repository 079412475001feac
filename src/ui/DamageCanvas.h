#pragma once

#include <array>

#include "actors/Fwd.h"
#include "combat/Fwd.h"
#include "combat/damage/DamageEnumerations.h"
#include "data/rows/Enumerations.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "ui/DamageElement.h"

namespace Ashvane {

// Shows numbers and words above an actor: damage, healing and effects. Quick hits of one kind on a monster add up in
// one number.
class DamageCanvas : public Engine::Tracked {
public:
    using EffectType = DamageElement::EffectType;

    DamageCanvas(const SlotPoint& slotPoint, bool isPlayer, Actor& owner);

    void ShowDamage(const DamageResult& damageResult);
    void ShowEffect(EffectType effectType);
    void ShowHealings();  // for the hero only; ends with `Clear`
    void Clear();

private:
    struct DamageElementInfo {  // one of the places for a number
        Tables::GodType GodType{};
        Ashvane::DamageType DamageType{};
        float LastStartTime = -1;  // game time
        Engine::Lease<Ashvane::DamageElement> DamageElement;

        bool IsBusy() const;
    };

    void OnAttributeChanged(const AttributeChangeInfo& info);
    bool AddToShown(const DamageResult& damageResult);
    template <class F> void GetElement(F show);
    Engine::Vector3 Tip() const;

    const SlotPoint& m_SlotPoint;
    const bool m_IsPlayer;
    Actor& m_Owner;
    std::array<DamageElementInfo, 3> m_DamageElementInfos;
};

}  // namespace Ashvane
