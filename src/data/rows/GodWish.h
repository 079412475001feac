#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "data/rows/Enumerations.h"

namespace Tables {

// An ability that a hero gains: a wish that a god offers, a talent, or a wish that remoulds an attack. Its category
// says which. The ability of the same number reads the variables by name.
struct GodWish {
    // Some of these wishes must be owned before this one is offered.
    class PrepositionGroup {
    public:
        PrepositionGroup(std::string_view ids, int requireCount);  // "51101,51201"

        const std::vector<int>& GodWishIDs() const { return m_GodWishIDs; }
        int RequireCount() const { return m_RequireCount; }

    private:
        std::vector<int> m_GodWishIDs;
        int m_RequireCount;
    };

    static constexpr std::string_view InvalidPrepositionGroup = "0";
    static constexpr int InvalidPrepositionCount = 0;

    int ID = 0;
    std::string_view Icon;
    WishCategory Category = WishCategory::God;
    Tables::GodType GodType{};
    Tables::WishType WishType = Tables::WishType::Main;
    Tables::WishSlot WishSlot{};  // the attack it changes: one wish each
    int BelongRole = 0;           // of a remould wish
    int Authority = 0;            // of a talent
    std::string_view Name;
    std::string_view Description;
    std::vector<int> LevelList;    // GodWishLevel, one for each level
    std::vector<int> QualityList;  // GodWishQuality, one for each quality
    int Layer = 0;                 // of a minor wish
    std::vector<std::string_view> PrepositionGroups;
    std::vector<int> PrepositionCounts;  // one for each group
    std::vector<int> Exclusions;         // wishes that rule this one out
    int UnlockRoleLevel = 0;
    int UnlockProps = 0;  // unused
    int UnlockPropNum = 0;
    int UnlockReward = 0;  // a Prop, given when the talent is unlocked
    int UnlockRewardNum = 0;
    int MaxLevelReward = 0;  // a Prop, given at the talent's last level
    int MaxLevelRewardNum = 0;
    std::string_view DisplayVariableName;  // how the card calls the first variable
    VariableValueType VarValueType = VariableValueType::Number;
    std::string_view VariableName0;
    float VariableValue0 = 0;
    std::string_view VariableName1;
    float VariableValue1 = 0;
    std::string_view VariableName2;
    float VariableValue2 = 0;
    std::string_view VariableName3;
    float VariableValue3 = 0;
    std::string_view VariableName4;
    float VariableValue4 = 0;
    std::string_view VariableName5;
    int VariableValue5 = 0;
    std::string_view VariableName6;
    int VariableValue6 = 0;
    std::string_view VariableName7;
    int VariableValue7 = 0;

    // Read from PrepositionGroups and PrepositionCounts at the first call. Throws when they can't be read.
    const std::vector<PrepositionGroup>& GetPrepositionGroups() const;

private:
    mutable std::optional<std::vector<PrepositionGroup>> m_PrepositionGroups;
};

}  // namespace Tables
