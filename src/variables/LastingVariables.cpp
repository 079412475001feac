/*
 * Takes a pooled copy when the work begins, and `Get` falls back to it once the lease on the
 * ability's own container is empty.
 */
#include "variables/LastingVariables.h"

#include "core/pools/ObjectPool.h"
#include "variables/VariableContainer.h"

namespace Ashvane {

LastingVariables::LastingVariables(VariableContainer& own) : m_Own(&own), m_Copy(&own.Copy()) {}

LastingVariables::~LastingVariables() { ObjectPool<VariableContainer>::Release(m_Copy.Get()); }

VariableContainer* LastingVariables::Get() const { return m_Own ? m_Own.Get() : m_Copy.Get(); }

}  // namespace Ashvane
