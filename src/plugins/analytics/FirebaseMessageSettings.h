#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"

namespace Plexor {

// After how many openings of the app push messages are set up, for each platform:
// "Settings/FirebaseMessageSettings.json" of the built-in resources. Without that file, at the first one.
class FirebaseMessageSettings : public Ashvane::Engine::Asset {
public:
    struct FirebaseMessageConfig {
        int _initRunMax = 0;
        std::string _platform;  // "Android"

        bool IsPlatform(const std::string& platform) const { return platform == _platform; }
    };
    static constexpr const char* kCONFIG_FILE = "Settings/FirebaseMessageSettings";

    std::vector<FirebaseMessageConfig> _configs;

    static const FirebaseMessageSettings* Settings();  // none: there is no such file
    static int InitRunMax();

    void Init();  // chooses the entry of the running platform
    const std::optional<FirebaseMessageConfig>& ActiveConfig() const { return m_ActiveConfig; }

    void Load(const Ashvane::Engine::AssetFile& file, Ashvane::Engine::Faults& faults) override;

private:
    std::optional<FirebaseMessageConfig> m_ActiveConfig;
};

}  // namespace Plexor
