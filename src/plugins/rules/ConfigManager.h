#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/data/Fwd.h"
#include "kit/runtime/Manager.h"
#include "plugins/Fwd.h"
#include "plugins/rules/AdRows.h"

namespace Halvexkit {

// Names of tables in the game's configuration.
struct ConfigConst {
    static constexpr const char* C_ADTableName = "configad";
};

// The game's settings for ads. The remote configuration can replace them.
class ConfigManager : public Manager<ConfigManager> {
public:
    // Takes the built-in text when the remote one can't be read. Throws when that can't be read either.
    void InitConfigs();

    const std::optional<Demo::AdConfig>& AdConfig() const { return m_AdConfig; }  // none until loaded

    static Demo::AdConfig ReadAdConfig(std::string_view json, Engine::Faults& faults);
    // Reads the whole document.
    static std::optional<Demo::AdConfig> ReadGame(std::string_view json, Engine::Faults& faults, Engine::Fit fit);

private:
    bool Take(const std::string& json, Engine::Faults& faults);

    std::optional<Demo::AdConfig> m_AdConfig;
};

}  // namespace Halvexkit
