#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/data/Fwd.h"
#include "kit/runtime/DebugUtil.h"
#include "plugins/settings/PluginsInfo.h"

namespace Plexor {

// Which outside services this build uses, and with which keys: the built-in text "PluginsConfig", enciphered, which is
// read once. The build makes it from content/plugins.json.
class PluginsInfoManager {
public:
    using Map = std::map<std::string, std::unique_ptr<PluginsInfoBase>>;  // by plug-in

    static PluginsInfoManager& Instance();  // throws when the text can't be read; the next use tries again

    bool IsLoaded() const { return m_IsLoaded; }  // false: this build has no such text, and uses none
    bool UsePlugin(const std::string& name) const { return m_Map.contains(name); }
    template <class T> const T* GetPluginConfig(const std::string& name) const {  // none, too, when it isn't a T
        const auto found = m_Map.find(name);
        if (found != m_Map.end()) return dynamic_cast<const T*>(found->second.get());
        Halvexkit::DebugUtil::LogError("Don't contain the plugin config : " + name);
        return nullptr;
    }

    // Leaves out plug-ins that nobody knows.
    static Map Read(const Ashvane::Engine::Json& document, Ashvane::Engine::Faults& faults, Ashvane::Engine::Fit fit);

private:
    void Load();

    Map m_Map;
    bool m_IsLoaded = false, m_IsRead = false;
};

}  // namespace Plexor
