#include "abilities/AbilityCatalogue.h"

#include "core/assets/AddressableUtility.h"
#include "engine/assets/Held.h"
#include "engine/base/PerWorld.h"

namespace Ashvane {

namespace {

struct Loaded {
    Engine::Held<AbilityCatalogue> Asset;
};

void Keep(AbilityCatalogue* loaded) { Engine::PerWorld<Loaded>().Asset = Engine::Held(loaded); }

}  // namespace

void AbilityCatalogue::Preload() { AddressableUtility::LoadObject("AbilityCatalogue", Engine::Bind<&Keep>()); }

AbilityCatalogue* AbilityCatalogue::Current() { return Engine::PerWorld<Loaded>().Asset.Get(); }

}  // namespace Ashvane
