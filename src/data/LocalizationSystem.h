#pragma once

#include <optional>
#include <string_view>

#include "core/systems/SystemBase.h"

namespace Ashvane {

// The game's texts, in the language that the device had when the game started.
class LocalizationSystem : public SystemBase {
public:
    LocalizationSystem();

    std::optional<std::string_view> GetText(int textId) const;

private:
    bool m_IsChinese;  // simplified Chinese; all other languages, traditional Chinese included, get English
};

}  // namespace Ashvane
