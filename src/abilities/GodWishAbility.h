#pragma once

#include <string_view>

#include "abilities/AbilityHandler.h"
#include "data/rows/GodWish.h"
#include "data/rows/GodWishLevel.h"
#include "data/rows/GodWishQuality.h"
#include "engine/base/Tracked.h"

namespace Ashvane::Gameplay {

// A wish that the hero owns. Its level and quality decide the values of its ability's variables.
class GodWishAbility : public Engine::Tracked {
public:
    static constexpr std::string_view InvalidVariableName = "0";

    GodWishAbility(const Tables::GodWish& godWish, int level, int quality);

    const int ID;

    const Tables::GodWish& Configuration() const { return m_Configuration; }
    int Level() const { return m_Level; }  // level and quality count from 1
    int Quality() const { return m_Quality; }
    int GetLevel() const { return Level(); }
    int GetQuality() const { return Quality(); }
    void SetLevel(int level);
    void SetQuality(int quality);

    void AcquireAbility(AbilityDirector& abilityDirector);
    void DepriveAbility() { m_Ability.Deprive(); }
    bool IsAbilityAcquired() const { return m_Ability.IsValid(); }
    float GetSourceVariable(std::string_view name) const;  // the value on cards, without other wishes' additions
    float GetLevelAddition(std::string_view name) const;   // what the levels so far have added
    float GetAdditionOfNextLevels(int levels, std::string_view name) const;  // what the next levels would add

    // The rows for a quality or level; none when the wish has no such row. Levels beyond the last one use the last row.
    static const Tables::GodWishQuality* GetQualityConfiguration(const Tables::GodWish& godWish, int quality);
    static const Tables::GodWishLevel* GetLevelConfiguration(const Tables::GodWish& godWish, int level);

    bool operator==(const GodWishAbility& other) const { return ID == other.ID; }

private:
    void RefreshVariables();
    void SetVariable(std::string_view name, float value);
    void SetVariable(std::string_view name, int value);
    void GetQualityOverride(std::string_view name, float& value) const;
    float GetLevelAddition(int level, std::string_view name) const;

    const Tables::GodWish& m_Configuration;
    int m_Level, m_Quality;
    AbilityHandler m_Ability;
};

}  // namespace Ashvane::Gameplay
