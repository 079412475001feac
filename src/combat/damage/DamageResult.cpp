/*
 * Builds the record of a hit from its maker, its taker and the DamageInfo, then derives the
 * knock-back direction and a text from it.
 */
#include "combat/damage/DamageResult.h"

#include "combat/damage/DescribeDamageEnumerations.h"
#include "combat/damage/TargetDetect.h"
#include "data/rows/DescribeEnumerations.h"
#include "engine/base/Text.h"
#include "engine/data/Enums.h"
#include "engine/scene/Transform.h"

namespace Ashvane {

// `PowerToPlayer` counts only if the taker is a player: a Damage of 50 with a power of 0.5 becomes
// 25 for a player and stays 50 for others.
DamageResult::DamageResult(IDamageMaker& maker, IDamageTaker& taker, const DamageInfo& info)
    : HitTraits(info),
      DamageMaker(&maker),
      DamageTaker(&taker),
      DamageCreator(info.DamageCreator),
      IsCrit(info.IsCrit),
      SourcePosition(info.SourcePosition),
      Damage(TargetDetect::IsPlayer(&taker) ? info.Damage * info.PowerToPlayer : info.Damage) {}

Engine::Vector3 DamageResult::GetDamageDirection(const Engine::Transform& taker) const {
    // Points from the source to the taker: from (0, 0, 0) to (3, 0, 4), it is (0.6, 0, 0.8).
    if (!RetreatAbsolute) return Normalize(taker.Position() - SourcePosition);
    const IDamageCreator* const creator = DamageCreator.Get();
    const auto push = creator != nullptr ? creator->PushDirection() : std::nullopt;
    // With no creator left, or one that names no direction, the taker is pushed backwards from
    // where it faces.
    return push.value_or(-taker.Forward());
}

std::string DamageResult::ToString() const {
    // An empty lease becomes an empty string, so its brackets stay in the text.
    const auto named = [](const auto& lease) { return lease ? std::to_string(lease.Id()) : std::string(); };
    const auto [x, y, z] = SourcePosition;
    return Engine::Format(
        "[DamageMaker:{0}][DamageTaker:{1}][DamageCreator:{2}][DamageType:{3}][DamageTag:{4}][GodType:{5}][IsCrit:{6}]"
        "[SourcePosition:({7}, {8}, {9})][RetreatSpeed:{10}][RetreatAbsolute:{11}][TriggerComboKill:{12}][Damage:{13}]",
        named(DamageMaker), named(DamageTaker), named(DamageCreator), Engine::EnumName(DamageType),
        Engine::EnumName(DamageTag), Engine::EnumName(GodType), IsCrit, x, y, z, RetreatSpeed, RetreatAbsolute,
        TriggerComboKill, Damage);
}

}  // namespace Ashvane
