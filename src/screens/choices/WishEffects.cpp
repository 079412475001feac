/*
 * Switches a card's effects on and off by setting their objects active. Each reference may be
 * empty, and a god without a case in `Play` has no effect.
 */
#include "screens/choices/WishEffects.h"

#include "engine/scene/SceneObject.h"

namespace Ashvane {

void WishEffects::Play(Tables::GodType godType) const {
    switch (godType) {
        case Tables::GodType::Zeus:
            return Restart(ZeusEF);
        case Tables::GodType::Athena:
            return Restart(AthenaEF);
        case Tables::GodType::Hephaistos:
            return Restart(HephaestusEF);
        case Tables::GodType::Hermes:
            return Restart(HermesEF);
        default:
            return;
    }
}

void WishEffects::Hide() const {
    for (const auto& effect : {OrangeEF, ZeusEF, HermesEF, HephaestusEF, AthenaEF}) {
        if (effect) effect->SetActive(false);
    }
}

void WishEffects::Restart(const Engine::Ref<Engine::SceneObject>& effect) {
    if (!effect) return;
    // Switched off first, because activating an object that is already active wouldn't start its
    // effect again.
    effect->SetActive(false);
    effect->SetActive(true);
}

}  // namespace Ashvane
