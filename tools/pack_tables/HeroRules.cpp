#include <optional>

#include "Checker.h"
#include "Rules.h"
#include "data/rows/TextId.h"
#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "engine/base/WholeNumber.h"

using namespace Tables;

namespace {

void CheckLevels(Checker& check, const Role& role) {
    std::vector<const RoleLevelProperty*> levels;
    for (const RoleLevelProperty& row : check.Table().RoleLevelProperty) {
        if (row.RoleID == role.ID) levels.push_back(&row);
    }
    check.Require(!levels.empty(), role, &Role::ID, "RoleLevelProperty has no level of this role");
    std::ranges::stable_sort(levels, {}, &RoleLevelProperty::Level);
    for (std::size_t i = 0; i < levels.size(); ++i) {
        check.Require(levels[i]->Level == int(i), *levels[i], &RoleLevelProperty::Level,
                      fmt::format("level {} of the role is missing or stands there twice", i));
        check.Require(levels[i]->Level != 0 || levels[i]->Health == role.Health, *levels[i], &RoleLevelProperty::Health,
                      fmt::format("the profile promises it, but the hero has {}", role.Health));
        check.Require((levels[i]->Exp > 0) == (i + 1 < levels.size()), *levels[i], &RoleLevelProperty::Exp,
                      "every level but the last must need experience");
    }
}

void CheckRoles(Checker& check) {
    const Tables::Table& table = check.Table();
    for (const int id : {1, 2})
        check.Require(table.RoleByID.Find(id) != nullptr, "Role", fmt::format("role {} is needed", id));
    for (const Role& role : table.Role) {
        check.Require(table.FlagstoneByID.Find(role.ID) == nullptr, role, &Role::ID,
                      "a flagstone has the same number, and speakers of dramas are named by it");
        const auto hammered = std::ranges::count_if(table.GodWish, [&](const GodWish& wish) {
            return wish.Category == WishCategory::Hammer && wish.BelongRole == role.ID;
        });
        check.Require(hammered >= 4, role, &Role::ID, "a role needs four remould wishes");
        check.Require(role.BasicMovementSpeed > 0, role, &Role::BasicMovementSpeed, "must be more than 0");
        CheckLevels(check, role);
    }
    for (const Prop& prop : table.Prop) {
        check.Require(prop.ID >= 4, prop, &Prop::ID, "1 to 3 mean health, gold and lives in the rewards of levels");
    }
}

struct Stretch {
    int First = 0, Last = 0;
};

std::optional<Stretch> ReadStretch(std::string_view text) {
    constexpr std::string_view Comma = "，";
    const std::size_t middle = text.find(Comma);
    if (middle == text.npos) return {};
    const auto first = Ashvane::Engine::WholeNumber<int>(text.substr(0, middle));
    const auto last = Ashvane::Engine::WholeNumber<int>(text.substr(middle + Comma.size()));
    return first && last ? std::optional(Stretch{*first, *last}) : std::nullopt;
}

// Rooms with a hammer must not follow each other: the second would promise the last remould wish again.
void CheckHammers(Checker& check, const Global& global) {
    std::optional<Stretch> before;
    for (const std::string_view text : global.HammerDropLevelSection) {
        const std::optional<Stretch> stretch = ReadStretch(text);
        check.Require(stretch.has_value(), global, &Global::HammerDropLevelSection,
                      fmt::format("\"{}\" isn't two rooms with a full-width comma between", text));
        if (before && stretch) {
            check.Require(stretch->First > before->Last + 1 || stretch->Last <= before->First, global,
                          &Global::HammerDropLevelSection,
                          fmt::format("two hammers in a row around room {}", before->Last));
        }
        before = stretch;
    }
}

void CheckGlobal(Checker& check) {
    check.Require(check.Table().Global.size() == 1, "Global", "there must be one row");
    const auto requireSize = [&](const Global& global, auto column, std::size_t size) {
        check.Require((global.*column).size() == size, global, column, fmt::format("needs {} entries", size));
    };
    for (const Global& global : check.Table().Global) {
        requireSize(global, &Global::InGameRewardRandomWeight, 6);
        requireSize(global, &Global::MetaRewardRandomWeight, 6);
        requireSize(global, &Global::QualityName, 6);
        requireSize(global, &Global::DamageRandomRange, 2);
        requireSize(global, &Global::BloodThreshold, 2);
        CheckHammers(check, global);
    }
}

std::string PlacesOf(std::string_view text) {  // "02" for a text with the places {0} and {2}
    std::string places;
    for (char digit = '0'; digit <= '9'; ++digit) {
        if (text.find(fmt::format("{{{}}}", digit)) != text.npos) places += digit;
    }
    return places;
}

bool HasChineseLetters(std::string_view text) {  // in UTF-8, letters from U+3000 on begin with such a byte
    return std::ranges::any_of(text, [](char byte) { return static_cast<unsigned char>(byte) >= 0xE3; });
}

// What is wrong with the places for values in a text; "" when nothing is.
std::string FindWrongPlace(std::string_view text, int values) {
    static_assert(std::ranges::all_of(TextsOfCode, [](const TextOfCode& each) { return each.Values <= 2; }));
    using Ashvane::Engine::Format;
    try {
        values == 0 ? Format(text) : values == 1 ? Format(text, 0) : Format(text, 0, 0);
        return {};
    } catch (const Ashvane::Engine::Error& mistake) {
        return mistake.what();
    }
}

void CheckText(Checker& check, const Localization& text) {
    const auto* const ofCode =
        std::ranges::find(TextsOfCode, text.ID, [](const TextOfCode& each) { return int(each.Id); });
    const int values = ofCode != std::end(TextsOfCode) ? ofCode->Values : 0;
    bool isFilled = true;
    for (const auto language : {&Localization::Chinese, &Localization::English}) {
        const std::string mistake = FindWrongPlace(text.*language, values);
        check.Require(!(text.*language).empty(), text, language, "the text is missing");
        check.Require(mistake.empty(), text, language, mistake);
        isFilled = isFilled && mistake.empty();
    }
    check.Require(!HasChineseLetters(text.English), text, &Localization::English, "the text has Chinese letters");
    check.Require(!isFilled || PlacesOf(text.Chinese) == PlacesOf(text.English), text, &Localization::English,
                  "the languages have places for different values");
}

void CheckTexts(Checker& check) {
    for (const TextOfCode& text : TextsOfCode) {
        check.Require(check.Table().LocalizationByID.Find(int(text.Id)) != nullptr, "Localization",
                      fmt::format("text {} is needed ({})", int(text.Id), text.Name));
    }
    for (const Localization& text : check.Table().Localization) CheckText(check, text);
}

}  // namespace

void CheckHeroes(Checker& check) {
    CheckRoles(check);
    CheckGlobal(check);
    CheckTexts(check);
}
