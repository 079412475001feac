#pragma once

#include <string>

namespace Plexor {

// Who an adapter speaks for. The parameter is the app's key with the outside service: it is never logged.
struct PluginDefine {
    std::string m_PluginParam, m_PluginName, m_PluginVersion;

    std::string ToString() const {
        return "[PluginDefine pluginId(), pluginType(" + m_PluginName + "), pluginVersion(" + m_PluginVersion + "))]";
    }
};

// An adapter in front of an outside service.
class IServiceProvider {
public:
    virtual ~IServiceProvider() = default;
    virtual void DisposePlugin(const std::string& pluginName) { m_PluginDefine = {}; }  // it isn't used after this

    PluginDefine m_PluginDefine;  // filled when it is started
};

}  // namespace Plexor
