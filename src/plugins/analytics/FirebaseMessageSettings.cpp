/*
 * Reads the push message settings from a resource, picks the entry of one platform and answers how
 * many openings are needed. Load fills the list and then has Init choose from it.
 */
#include "plugins/analytics/FirebaseMessageSettings.h"

#include <algorithm>

#include "engine/assets/AssetFile.h"
#include "engine/assets/Assets.h"
#include "engine/data/Read.h"
#include "kit/runtime/DebugUtil.h"

DESCRIBE(Plexor::FirebaseMessageSettings::FirebaseMessageConfig, (), _initRunMax, _platform);
DESCRIBE(Plexor::FirebaseMessageSettings, (), _configs);

namespace Plexor {

const FirebaseMessageSettings* FirebaseMessageSettings::Settings() {
    return Ashvane::Engine::Assets::Resource<FirebaseMessageSettings>(kCONFIG_FILE);
}

int FirebaseMessageSettings::InitRunMax() {
    const FirebaseMessageSettings* const settings = Settings();
    // Zero without the resource or a matching entry; CountOpening then gives true at the first
    // opening.
    return settings != nullptr && settings->m_ActiveConfig ? settings->m_ActiveConfig->_initRunMax : 0;
}

void FirebaseMessageSettings::Init() {
    constexpr const char* platform = "Android";  // the platform that the kit names in all its requests
    // Cleared first, so that a list without a matching entry doesn't leave an older choice active.
    m_ActiveConfig.reset();
    const auto found = std::ranges::find_if(_configs, [](const auto& config) { return config.IsPlatform(platform); });
    if (found == _configs.end()) return;
    m_ActiveConfig = *found;
    Halvexkit::DebugUtil::Log("Firebase : {0} - {1}", found->_platform, found->_initRunMax);
}

void FirebaseMessageSettings::Load(const Ashvane::Engine::AssetFile& file, Ashvane::Engine::Faults& faults) {
    Ashvane::Engine::Read(file.Tree(faults), *this, faults);
    Halvexkit::DebugUtil::Log("Firebase : load {0} : FirebaseMessageSettings", kCONFIG_FILE);
    // Has to follow Read, because it searches the list that Read fills.
    Init();
}

}  // namespace Plexor
