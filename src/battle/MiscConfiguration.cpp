#include "battle/MiscConfiguration.h"

#include "core/assets/AddressableUtility.h"
#include "engine/assets/Held.h"
#include "engine/base/PerWorld.h"

namespace Ashvane {

namespace {

struct Loaded {
    Engine::Held<MiscConfiguration> Asset;
};

void Keep(MiscConfiguration* loaded) { Engine::PerWorld<Loaded>().Asset = Engine::Held(loaded); }

}  // namespace

void MiscConfiguration::PreLoad() { AddressableUtility::LoadObject("MiscConfiguration", Engine::Bind<&Keep>()); }

MiscConfiguration* MiscConfiguration::Instance() { return Engine::PerWorld<Loaded>().Asset.Get(); }

}  // namespace Ashvane
