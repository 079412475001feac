#pragma once

#include "data/rows/Enumerations.h"
#include "engine/base/Ref.h"
#include "engine/scene/Fwd.h"

namespace Ashvane {

// Lights behind a card: one for a radiant wish, and one in the colour of each god.
struct WishEffects {
    Engine::Ref<Engine::SceneObject> OrangeEF, ZeusEF, HermesEF, HephaestusEF, AthenaEF;

    void PlayRadiant() const { Restart(OrangeEF); }
    void Play(Tables::GodType godType) const;
    void Hide() const;

private:
    static void Restart(const Engine::Ref<Engine::SceneObject>& effect);
};

}  // namespace Ashvane
