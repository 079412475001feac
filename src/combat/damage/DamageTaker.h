#pragma once

#include <vector>

#include "combat/damage/IDamageTaker.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Makes an object findable for hits. The object also needs a component that is an `IDamageTaker`.
class DamageTaker : public Engine::Component {
public:
    // All current targets, in the order of their appearance. Hits can change this list: iterate by index from the end,
    // and compare the index with the size each time.
    static const std::vector<DamageTaker*>& Takers();

    IDamageTaker* Taker() const { return m_Taker; }  // nullptr before OnStart

protected:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    void Register();

    IDamageTaker* m_Taker = nullptr;  // a component of the same object, so it lives as long as this one
    bool m_Registered = false;
};

}  // namespace Ashvane
