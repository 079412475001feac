/*
 * Keeps a list of enabled targets for each world. A component enters it once it is enabled and has
 * found its IDamageTaker, and leaves it in OnDisable.
 */
#include "combat/damage/DamageTaker.h"

#include <algorithm>
#include <utility>

#include "engine/base/PerWorld.h"
#include "engine/data/Kinds.h"
#include "engine/scene/Objects.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, DamageTaker);

struct DamageTakerRegistry {
    DamageTakerRegistry() { Takers.reserve(64); }
    std::vector<DamageTaker*> Takers;
};

const std::vector<DamageTaker*>& DamageTaker::Takers() { return Engine::PerWorld<DamageTakerRegistry>().Takers; }

void DamageTaker::OnEnable() { Register(); }

void DamageTaker::OnStart() {
    m_Taker = Object().Get<IDamageTaker>();
    if (m_Taker == nullptr) Engine::Destroy(*this);
    // Makes up for an OnEnable that came before `m_Taker` was set.
    Register();
}

void DamageTaker::Register() {
    // The order matters: without a taker, the flag must stay false, or the later call from OnStart
    // would add nothing.
    if (m_Taker == nullptr || std::exchange(m_Registered, true)) return;
    Engine::PerWorld<DamageTakerRegistry>().Takers.push_back(this);
}

void DamageTaker::OnDisable() {
    if (std::exchange(m_Registered, false)) std::erase(Engine::PerWorld<DamageTakerRegistry>().Takers, this);
}

}  // namespace Ashvane
