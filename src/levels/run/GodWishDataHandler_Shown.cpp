#include <fmt/format.h>

#include <array>
#include <cmath>

#include "data/DataTableSystem.h"
#include "engine/base/Text.h"
#include "levels/GameLevelSystemDefine.h"
#include "levels/run/GodWishDataHandler.h"

// The part of `GodWishDataHandler` that says how wishes are shown: colours, names, values and their order.
namespace Ashvane {

Engine::Color GodWishDataHandler::GetQualityColor(Tables::WishType wishType, int quality) {
    using namespace GameLevelSystemDefine::GodWish;
    if (wishType == Tables::WishType::Legend) return {1, 0, 0, 1};
    constexpr std::array Colors{White, Blue, Purple, Orange};
    return quality >= 1 && quality <= int(Colors.size()) ? Colors[std::size_t(quality - 1)] : White;
}

Engine::Color GodWishDataHandler::GetQualityOutlineColor(Tables::WishType wishType, int quality) {
    constexpr Engine::Color Cream{1, 0.953f, 0.855f, 1}, None{0, 0, 0, 0};
    const bool isTextDark = wishType != Tables::WishType::Legend && (quality == 2 || quality == 3);  // blue and violet
    return isTextDark ? Cream : None;
}

std::string_view GodWishDataHandler::GetQualityName(Tables::WishType wishType, int quality) {
    using GameLevelSystemDefine::GodWish::MaxQuality;
    // The names of legends and doubles follow those of the qualities.
    const int index = wishType == Tables::WishType::Legend   ? MaxQuality
                      : wishType == Tables::WishType::Double ? MaxQuality + 1
                                                             : quality - 1;
    const auto& names = Table().GetKeyValue_Global().QualityName;
    // A save of another version may have other qualities.
    return index >= 0 && index < int(names.size()) ? names[std::size_t(index)] : "";
}

std::string GodWishDataHandler::GetShownValue(const Tables::GodWish& wish, float value) {
    if (wish.VarValueType == Tables::VariableValueType::Number) return Engine::Format("{0}", value);
    const float hundredths = std::round(value * 10000);  // removes rounding errors
    return fmt::format("{}%", int(hundredths / 100));    // only whole percents are shown
}

int GodWishDataHandler::GetWishAbilityPriority(const Tables::GodWish* wish, int quality) {
    if (wish == nullptr) return 0;
    switch (wish->WishType) {
        case Tables::WishType::Main: {
            const int slot = int(wish->WishSlot);
            return quality + (slot >= 1 && slot <= 3 ? 450 - 10 * slot : 400);
        }
        case Tables::WishType::Minor:
            return quality + (wish->WishSlot == Tables::WishSlot::Befall ? 110 : 100);
        case Tables::WishType::Legend:
            return quality + 200;
        case Tables::WishType::Double:
            return quality + 300;
    }
    return quality;
}

}  // namespace Ashvane
