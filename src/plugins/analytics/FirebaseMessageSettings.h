#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"

namespace Plexor {

// After how many openings of the app messages are set up, for each platform: "Settings/FirebaseMessageSettings.json" of
// the built-in resources. Without it, at once.
class FirebaseMessageSettings : public Ashvane::Engine::Asset {
public:
    struct FirebaseMessageConfig {
        int _initRunMax = 0;
        std::string _platform;  // "Android"
    };
    std::vector<FirebaseMessageConfig> _configs;

    static int InitRunMax();

    void Load(const Ashvane::Engine::AssetFile& file, Ashvane::Engine::Faults& faults) override;
};

}  // namespace Plexor
