#pragma once

#include "data/rows/Enumerations.h"
#include "engine/base/Ref.h"
#include "engine/data/OptionalRef.h"
#include "engine/scene/Fwd.h"

namespace Ashvane {

// Effects behind a card: one for wishes of the highest quality, and one for each god.
struct WishEffects {
    Engine::OptionalRef<Engine::SceneObject> OrangeEF, ZeusEF, HermesEF, HephaestusEF, AthenaEF;

    void PlayRadiant() const { Restart(OrangeEF); }
    void Play(Tables::GodType godType) const;
    void Hide() const;

private:
    static void Restart(const Engine::Ref<Engine::SceneObject>& effect);
};

}  // namespace Ashvane
