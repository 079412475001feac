/*
 * Works out the values of a wish's ability variables and hands them to the ability. Each variable
 * named in the wish's row starts with the row's value, is combined with the value of the quality
 * row if that has one, and gets the additions of the levels passed so far. The results are
 * computed anew from the rows on each change of level or quality, so nothing piles up.
 */
#include "abilities/GodWishAbility.h"

#include <algorithm>

#include "abilities/AbilityDescriptor.h"
#include "abilities/AbilityDirector.h"
#include "abilities/RowVariables.h"
#include "data/DataTableSystem.h"

namespace Ashvane::Gameplay {

namespace {

// The row's value for this variable, if it has one. When the name is there twice, the first one counts.
template <class Row> std::optional<float> FindVariable(const Row* row, std::string_view name) {
    std::optional<float> found;
    if (row == nullptr) return found;
    ForEachVariable(*row, [&](std::string_view variable, auto value) {
        if (!found && variable == name) found = float(value);
    });
    return found;
}

// Names that are blank or equal to InvalidVariableName stand for places in the row without a
// variable.
bool IsVariable(std::string_view name) {
    return name != GodWishAbility::InvalidVariableName && name.find_first_not_of(" \t\r\n") != name.npos;
}

}  // namespace

GodWishAbility::GodWishAbility(const Tables::GodWish& godWish, int level, int quality)
    : ID(godWish.ID), m_Configuration(godWish), m_Level(level), m_Quality(quality) {}

void GodWishAbility::SetLevel(int level) {
    m_Level = level;
    RefreshVariables();
}

void GodWishAbility::SetQuality(int quality) {
    m_Quality = quality;
    RefreshVariables();
}

void GodWishAbility::AcquireAbility(AbilityDirector& abilityDirector) {
    m_Ability =
        abilityDirector.CreateHandler({.ID = ID, .GodType = m_Configuration.GodType}, abilityDirector.DamageMaker());
    // The variables are set before the ability is acquired, so it starts with the right values.
    RefreshVariables();
    m_Ability.Acquire();
}

float GodWishAbility::GetSourceVariable(std::string_view name) const {
    float value = 0;
    m_Ability.GetSourceVariable(name, value);
    return value;
}

void GodWishAbility::RefreshVariables() {
    // Before the acquisition there is no valid handler to write to; AcquireAbility calls this
    // again with the level and quality set until then.
    if (!m_Ability.IsValid()) return;
    ForEachVariable(m_Configuration, [&](std::string_view name, auto value) {
        if (IsVariable(name)) SetVariable(name, value);
    });
}

void GodWishAbility::SetVariable(std::string_view name, float value) {
    GetQualityOverride(name, value);
    m_Ability.SetVariable(name, value + GetLevelAddition(name));
}

// Whole numbers are added to the row's value instead of replacing it, so the row's value counts twice without a quality
// value. This is intended: authored rows may rely on it.
void GodWishAbility::SetVariable(std::string_view name, int value) {
    auto addition = float(value);
    GetQualityOverride(name, addition);
    addition += GetLevelAddition(name);
    // A row value of 3, a quality value of 5 and level additions of 1.5 give 3 + int(6.5) = 9.
    m_Ability.SetVariable(name, float(value + int(addition)));
}

void GodWishAbility::GetQualityOverride(std::string_view name, float& value) const {
    value = FindVariable(GetQualityConfiguration(m_Configuration, m_Quality), name).value_or(value);
}

float GodWishAbility::GetAdditionOfNextLevels(int levels, std::string_view name) const {
    float sum = 0;
    // The row of a level holds what is gained by leaving it: from level 2, two more levels add
    // rows 2 and 3.
    for (int level = m_Level; level < m_Level + levels; level++) sum += GetLevelAddition(level, name);
    return sum;
}

float GodWishAbility::GetLevelAddition(std::string_view name) const {
    float sum = 0;
    for (int level = 1; level < m_Level; level++) sum += GetLevelAddition(level, name);
    return sum;
}

float GodWishAbility::GetLevelAddition(int level, std::string_view name) const {
    return FindVariable(GetLevelConfiguration(m_Configuration, level), name).value_or(0);
}

const Tables::GodWishQuality* GodWishAbility::GetQualityConfiguration(const Tables::GodWish& godWish, int quality) {
    if (quality < 1 || quality > int(godWish.QualityList.size())) return nullptr;
    return Table().GodWishQualityByID.Find(godWish.QualityList[quality - 1]);
}

const Tables::GodWishLevel* GodWishAbility::GetLevelConfiguration(const Tables::GodWish& godWish, int level) {
    if (level < 1 || godWish.LevelList.empty()) return nullptr;
    // With three rows, level 5 uses the third one again, so each level beyond the list adds the
    // same amount once more.
    const int place = std::min(level, int(godWish.LevelList.size())) - 1;
    return Table().GodWishLevelByID.Find(godWish.LevelList[place]);
}

}  // namespace Ashvane::Gameplay
