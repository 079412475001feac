#pragma once

#include <utility>

#include "engine/base/Ref.h"
#include "variables/Fwd.h"

namespace Ashvane {

// The variables of an ability for work that may outlast it, such as a volley: the ability's own while it runs, then as
// they were when the work began.
class LastingVariables {
public:
    LastingVariables() = default;
    explicit LastingVariables(VariableContainer& own);
    LastingVariables(LastingVariables&& other) noexcept { *this = std::move(other); }
    LastingVariables& operator=(LastingVariables&& other) noexcept {
        std::swap(m_Own, other.m_Own);
        std::swap(m_Copy, other.m_Copy);
        return *this;
    }
    ~LastingVariables();  // the copy goes back to the pool

    VariableContainer* Get() const;  // none when there never were any

private:
    Engine::Lease<VariableContainer> m_Own, m_Copy;
};

}  // namespace Ashvane
