#include "battle/MiscConfiguration.h"

#include "core/assets/AddressableUtility.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"

namespace Ashvane {

namespace {

struct Loaded {
    Engine::Ref<MiscConfiguration> Asset;
};

void Keep(MiscConfiguration* loaded) { Engine::PerWorld<Loaded>().Asset = loaded; }

}  // namespace

void MiscConfiguration::PreLoad() { AddressableUtility::LoadObject("MiscConfiguration", Engine::Bind<&Keep>()); }

MiscConfiguration* MiscConfiguration::Instance() { return Engine::PerWorld<Loaded>().Asset.Get(); }

}  // namespace Ashvane
