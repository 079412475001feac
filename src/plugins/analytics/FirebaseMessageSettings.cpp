#include "plugins/analytics/FirebaseMessageSettings.h"

#include <algorithm>

#include "engine/assets/AssetFile.h"
#include "engine/assets/Assets.h"
#include "engine/data/Read.h"

DESCRIBE(Plexor::FirebaseMessageSettings::FirebaseMessageConfig, (), _initRunMax, _platform);
DESCRIBE(Plexor::FirebaseMessageSettings, (), _configs);

namespace Plexor {

int FirebaseMessageSettings::InitRunMax() {
    constexpr std::string_view Platform = "Android";  // as which the kit presents itself everywhere
    const auto* const settings =
        Ashvane::Engine::Assets::Resource<FirebaseMessageSettings>("Settings/FirebaseMessageSettings");
    if (settings == nullptr) return 0;
    const auto found = std::ranges::find(settings->_configs, Platform, &FirebaseMessageConfig::_platform);
    return found != settings->_configs.end() ? found->_initRunMax : 0;
}

void FirebaseMessageSettings::Load(const Ashvane::Engine::AssetFile& file, Ashvane::Engine::Faults& faults) {
    Ashvane::Engine::Read(file.Tree(faults), *this, faults);
}

}  // namespace Plexor
