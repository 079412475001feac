/*
 * Looks a bound number up at each call, so it follows the container's current, modified value.
 */
#include "variables/Variable.h"

#include <cstdint>

#include "variables/VariableContainer.h"

namespace Ashvane {

float Variable::FloatValue(const VariableContainer& container) const {
    return m_GUID.empty() ? m_Value : container.GetByGUID(m_GUID, m_Value);
}

// 2.9 gives 2, and -2.9 gives -2.
int Variable::IntValue(const VariableContainer& container) const { return int(std::int64_t(FloatValue(container))); }

}  // namespace Ashvane
