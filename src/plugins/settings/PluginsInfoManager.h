#pragma once

#include <optional>
#include <string>

#include "engine/data/Fwd.h"
#include "kit/runtime/DebugUtil.h"
#include "plugins/settings/PluginsInfo.h"

namespace Plexor {

// The outside services of this build and their settings: the built-in text "PluginsConfig", which is read once. The
// build makes it from content/plugins.json and encrypts it.
class PluginsInfoManager {
public:
    static constexpr const char* AuthoredFile = "plugins.json";  // for messages

    static PluginsInfoManager& Instance();  // throws when the text can't be read; the next use tries again

    // False: this build has no settings and uses no services.
    bool IsLoaded() const { return m_ConfigInfo.has_value(); }
    bool UsePlugin(const std::string& name) const { return m_ConfigInfo && m_ConfigInfo->m_Map.contains(name); }
    template <class T> const T* GetPluginConfig(const std::string& name) const {  // null when there is no T
        if (UsePlugin(name)) return dynamic_cast<const T*>(m_ConfigInfo->m_Map.at(name).get());
        Halvexkit::DebugUtil::LogError("Don't contain the plugin config : " + name);
        return nullptr;
    }

    // Reads the built-in text anew; none when there is no such text. Throws when it can't be read.
    static std::optional<PluginConfigInfo> LoadPluginConfig(bool autoDecrypt);
    // The authored text. A text that was encrypted with another key is a fault.
    static Ashvane::Engine::Json Decipher(const std::string& text, Ashvane::Engine::Faults& faults);
    // Unknown plug-ins are left out.
    static PluginConfigInfo Read(const Ashvane::Engine::Json& document, Ashvane::Engine::Faults& faults,
                                 Ashvane::Engine::Fit fit);

private:
    std::optional<PluginConfigInfo> m_ConfigInfo;
    bool m_IsRead = false;
};

}  // namespace Plexor
