#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/systems/SystemBase.h"
#include "core/systems/SystemController.h"
#include "data/rows/TextId.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

namespace Ashvane {

// The game's texts, in the language that the device had when the game started.
class LocalizationSystem : public SystemBase {
public:
    LocalizationSystem();

    std::optional<std::string_view> GetText(int textId) const;

private:
    bool m_IsChinese;  // simplified Chinese; all other languages, traditional Chinese included, get English
};

// The text for the player, with the values in its places {0}, {1} and so on. Empty when the table lacks it. A text with
// places for other values is shown as it stands, and logged.
template <class... Values> std::string Localized(Tables::TextId text, const Values&... values) {
    const std::string_view pattern = SystemController::LocalizationSystem->GetText(int(text)).value_or("");
    try {
        return Engine::Format(pattern, values...);
    } catch (const Engine::Error& mistake) {
        Engine::Log::Write(Engine::LogLevel::Error, mistake.what());
        return std::string(pattern);
    }
}

}  // namespace Ashvane
