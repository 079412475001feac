#include "core/systems/HotfixSystem.h"

#include "engine/assets/Assets.h"

namespace Ashvane {

void HotfixSystem::Start() {
    Engine::Assets::Initialise().Then(Engine::Bind<&HotfixSystem::AddressableInitComplete>(*this));
}

void HotfixSystem::AddressableInitComplete(const Engine::Pending<>&) { StartFinish(); }

}  // namespace Ashvane
