#include "engine/data/Copies.h"

#include <algorithm>

#include "engine/base/Tracked.h"

namespace Ashvane::Engine {

void Copies::Add(const Tracked& original, Tracked& copy) {
    const int id = original.InstanceId();
    // Ids grow in the order of creation, and a tree's parts are usually created in order, so a new pair usually goes
    // last.
    auto entry = m_Pairs.end();
    if (!m_Pairs.empty() && m_Pairs.back().Original >= id)
        entry = std::ranges::lower_bound(m_Pairs, id, {}, &Pair::Original);
    m_Pairs.insert(entry, {id, &copy});
}

Tracked* Copies::Find(int instanceId) const {
    const auto found = std::ranges::lower_bound(m_Pairs, instanceId, {}, &Pair::Original);
    return found != m_Pairs.end() && found->Original == instanceId ? found->Copy : nullptr;
}

}  // namespace Ashvane::Engine
