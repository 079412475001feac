/*
 * Loads the game's ad settings from the changeable text or, if that has faults, from the built-in
 * one. ReadGame parses, and Take adopts the result only without faults.
 */
#include "plugins/rules/ConfigManager.h"

#include "engine/data/Read.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/helpers/BuiltInText.h"
#include "kit/services/remote/ChangeableConfig.h"

DESCRIBE(Halvexkit::Demo::AdConfig, (), ADSettingLevel, ADRewardLevel);

namespace Halvexkit {

Demo::AdConfig ConfigManager::ReadAdConfig(std::string_view json, Engine::Faults& faults) {
    Demo::AdConfig config;
    const Engine::Json tree = Engine::Json::Parse(json, "ad/config", faults);
    if (!faults) Engine::Read(tree, config, faults, Engine::Fit::Record);
    return config;
}

void ConfigManager::InitConfigs() {
    const std::string builtIn = BuiltInText("Configs/game");
    // A missing built-in text is only logged and leaves the settings as they were, while an
    // unreadable one throws below.
    if (builtIn.empty()) return DebugUtil::LogError("Load game config error!");
    const std::string text = ChangeableConfig::Instance().AddChangeableConfig("game", builtIn).value_or(builtIn);
    Engine::Faults faults;
    if (Take(text, faults)) return;
    DebugUtil::LogError(faults.Text());
    // Take judges success by an empty list, so the faults of the first attempt mustn't be passed
    // in again.
    Engine::Faults ownFaults;
    if (!Take(builtIn, ownFaults)) throw Engine::Error(ownFaults.Text());
}

std::optional<Demo::AdConfig> ConfigManager::ReadGame(std::string_view json, Engine::Faults& faults, Engine::Fit fit) {
    const Engine::Json document = Engine::Json::Parse(json, "game", faults);
    if (!faults && !document.IsObject()) Engine::AddWrongValue(document, "an object", faults);
    std::vector<Demo::AdConfig> rows;
    if (!faults) Engine::Read(document[ConfigConst::C_ADTableName], rows, faults, fit);
    // Only the first row counts. After a fault it may be half filled, so callers check the faults
    // first.
    return rows.empty() ? std::nullopt : std::optional(rows.front());
}

bool ConfigManager::Take(const std::string& json, Engine::Faults& faults) {
    const std::optional<Demo::AdConfig> config = ReadGame(json, faults, Engine::Fit::Record);
    // A table without rows is no failure: the earlier settings stay and the result is true.
    if (!faults && config) m_AdConfig = config;
    return !faults;
}

}  // namespace Halvexkit
