/*
 * Turns a hit's filter and the layer of its maker into a mask of layers, and tests a taker's own
 * layer against that mask.
 */
#include "combat/damage/TargetDetect.h"

#include "combat/damage/IDamageMaker.h"
#include "combat/damage/IDamageTaker.h"
#include "core/helpers/LayerDefine.h"
#include "engine/scene/Layers.h"

namespace Ashvane {

int TargetDetect::GetTargetLayer(const IDamageMaker& maker, TargetFilter filter) {
    int mask = 0;
    if (HasTarget(filter, TargetFilter::Monster)) mask |= LayerDefine::Monster().Mask;
    if (HasTarget(filter, TargetFilter::Player)) mask |= LayerDefine::Player().Mask;
    // Added whatever the filter says: a hero's hit that filters for monsters gets the monster and
    // bullet bits, so a taker on the player layer gives 0 in `IsTargetValid`.
    if (maker.Layer() == LayerDefine::Player().Index) mask |= LayerDefine::Bullet().Mask;
    return mask;
}

bool TargetDetect::IsTargetValid(const IDamageMaker& damageMaker, const IDamageTaker& damageTaker,
                                 TargetFilter filter) {
    return (GetTargetLayer(damageMaker, filter) & Engine::LayerMask(damageTaker.Layer())) != 0;
}

bool TargetDetect::IsPlayer(const IDamageTaker* damageTaker) {
    return damageTaker != nullptr && damageTaker->IsPlayer();
}

}  // namespace Ashvane
