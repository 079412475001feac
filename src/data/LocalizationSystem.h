#pragma once

#include <string>

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Texts in the language of the device, as it was when the game started.
class LocalizationSystem : public SystemBase {
public:
    LocalizationSystem();

    const std::string* GetText(int textId) const;  // nullptr when there is no such text

private:
    bool m_IsChinese;  // in the simplified letters; whoever reads others gets English
};

}  // namespace Ashvane
