#include "abilities/AbilityCatalogue.h"

#include "core/assets/AddressableUtility.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"

namespace Ashvane {

namespace {

struct Loaded {
    Engine::Ref<AbilityCatalogue> Asset;
};

void Keep(AbilityCatalogue* loaded) { Engine::PerWorld<Loaded>().Asset = loaded; }

}  // namespace

void AbilityCatalogue::Preload() { AddressableUtility::LoadObject("AbilityCatalogue", Engine::Bind<&Keep>()); }

AbilityCatalogue* AbilityCatalogue::Current() { return Engine::PerWorld<Loaded>().Asset.Get(); }

}  // namespace Ashvane
