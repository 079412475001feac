#pragma once

#include <optional>
#include <string_view>

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Texts in the language of the device, as it was when the game started.
class LocalizationSystem : public SystemBase {
public:
    LocalizationSystem();

    std::optional<std::string_view> GetText(int textId) const;

private:
    bool m_IsChinese;  // in the simplified letters; whoever reads others gets English
};

}  // namespace Ashvane
