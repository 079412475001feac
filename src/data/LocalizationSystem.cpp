#include "data/LocalizationSystem.h"

#include "data/DataTableSystem.h"
#include "engine/device/Machine.h"

namespace Ashvane {

LocalizationSystem::LocalizationSystem() {
    const std::string& language = Engine::Facts().Language;
    m_IsChinese = language == "Chinese" || language == "ChineseSimplified";
}

std::optional<std::string_view> LocalizationSystem::GetText(int textId) const {
    const Tables::Localization* const row = Table().LocalizationByID.Find(textId);
    if (row == nullptr) return {};
    return m_IsChinese ? row->Chinese : row->English;
}

}  // namespace Ashvane
