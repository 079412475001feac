#pragma once

#include <vector>

#include "combat/damage/IDamageTaker.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Makes an object one that hits can find. It stands beside the component that takes them.
class DamageTaker : public Engine::Component {
public:
    // All that can be hit right now, in the order in which they came. Hits change the list: walk it by index, from the
    // end, with an eye on its size.
    static const std::vector<DamageTaker*>& Takers();

    IDamageTaker* Taker() const { return m_Taker; }  // none until the start

protected:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    void Register();

    IDamageTaker* m_Taker = nullptr;  // on the same object, so it lives as long
    bool m_Registered = false;
};

}  // namespace Ashvane
