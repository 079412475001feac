#include "data/LocalizationSystem.h"

#include "data/DataTableSystem.h"
#include "engine/device/Machine.h"
#include "engine/ui/Translation.h"

namespace Ashvane {

LocalizationSystem::LocalizationSystem() {
    const std::string& language = Engine::Facts().Language;
    m_IsChinese = language == "Chinese" || language == "ChineseSimplified";
    if (m_IsChinese)
        Engine::Translation::Use("ChineseSimplified");  // before the tables are loaded, which it translates
}

std::optional<std::string_view> LocalizationSystem::GetText(int textId) const {
    const Tables::Localization* const row = Table().LocalizationByID.Find(textId);
    if (row == nullptr) return {};
    return m_IsChinese ? row->Chinese : row->English;
}

}  // namespace Ashvane
