/*
 * Joins a unit's id and network into one cached key.
 */
#include "plugins/ads/AdsUnitDefine.h"

namespace Plexor {

const std::string& AdsUnitDefine::GetKey() {
    if (m_Key.empty()) m_Key = m_PluginParam + "@" + m_PluginName;
    return m_Key;
}

}  // namespace Plexor
