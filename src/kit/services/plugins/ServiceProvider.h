#pragma once

#include <string>

namespace Plexor {

// Describes the outside service behind an adapter. The parameter is the app's key for that service and is never logged.
struct PluginDefine {
    std::string m_PluginParam, m_PluginName, m_PluginVersion;

    std::string ToString() const {
        return "[PluginDefine pluginId(), pluginType(" + m_PluginName + "), pluginVersion(" + m_PluginVersion + "))]";
    }
};

// The adapter of an outside service.
class IServiceProvider {
public:
    virtual ~IServiceProvider() = default;
    // The adapter isn't used afterwards.
    virtual void DisposePlugin(const std::string& pluginName) { m_PluginDefine = {}; }

    PluginDefine m_PluginDefine;  // filled when the adapter starts
};

}  // namespace Plexor
