#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "data/rows/Enumerations.h"

namespace Tables {

// A wish: offered by a god, learnt as a talent, or changing an attack (remould). Its category says which. The ability
// with the same id reads the variables by name.
struct GodWish {
    // Some of these wishes must be owned before this wish is offered.
    class PrepositionGroup {
    public:
        PrepositionGroup(std::string_view ids, int requireCount);  // ids as in "51101,51201"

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
    Tables::WishSlot WishSlot{};  // the attack that the wish changes; each attack can have one wish
    int BelongRole = 0;           // role that can get this remould wish
    int Authority = 0;            // authority that this talent belongs to
    std::string_view Name;
    std::string_view Description;
    std::vector<int> LevelList;    // id of a GodWishLevel row for each level
    std::vector<int> QualityList;  // id of a GodWishQuality row for each quality
    int Layer = 0;                 // for minor wishes
    std::vector<std::string_view> PrepositionGroups;
    std::vector<int> PrepositionCounts;  // one for each group
    std::vector<int> Exclusions;         // this wish isn't offered while one of these is owned
    int UnlockRoleLevel = 0;
    int UnlockProps = 0;  // unused
    int UnlockPropNum = 0;
    int UnlockReward = 0;  // id of a Prop row, given when the talent is unlocked
    int UnlockRewardNum = 0;
    int MaxLevelReward = 0;  // id of a Prop row, given at the talent's last level
    int MaxLevelRewardNum = 0;
    std::string_view DisplayVariableName;  // name of the first variable on the card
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

    // The first call reads PrepositionGroups and PrepositionCounts and keeps the result. Throws when they are
    // malformed.
    const std::vector<PrepositionGroup>& GetPrepositionGroups() const;

private:
    mutable std::optional<std::vector<PrepositionGroup>> m_PrepositionGroups;
};

}  // namespace Tables
