#pragma once

#include <string_view>

#include "abilities/AbilityHandler.h"
#include "data/rows/GodWish.h"
#include "data/rows/GodWishLevel.h"
#include "data/rows/GodWishQuality.h"
#include "engine/base/Tracked.h"

namespace Ashvane::Gameplay {

// A wish that the hero owns, at its level and quality. These say what its ability's variables are worth.
class GodWishAbility : public Engine::Tracked {
public:
    static constexpr std::string_view InvalidVariableName = "0";

    GodWishAbility(const Tables::GodWish& godWish, int level, int quality);

    const int ID;

    const Tables::GodWish& Configuration() const { return m_Configuration; }
    int Level() const { return m_Level; }  // both from 1 on
    int Quality() const { return m_Quality; }
    int GetLevel() const { return Level(); }
    int GetQuality() const { return Quality(); }
    void SetLevel(int level);
    void SetQuality(int quality);

    void AcquireAbility(AbilityDirector& abilityDirector);
    void DepriveAbility() { m_Ability.Deprive(); }
    bool IsAbilityAcquired() const { return m_Ability.IsValid(); }
    float GetSourceVariable(std::string_view name) const;  // as the cards show it: without what other wishes add
    float GetAdditionOfNextLevels(int levels, std::string_view name) const;  // what they would bring

    // None: the wish has no such quality or level. Levels behind its last one are like that.
    static const Tables::GodWishQuality* GetQualityConfiguration(const Tables::GodWish& godWish, int quality);
    static const Tables::GodWishLevel* GetLevelConfiguration(const Tables::GodWish& godWish, int level);

    bool operator==(const GodWishAbility& other) const { return ID == other.ID; }

private:
    void RefreshVariables();
    void SetVariable(std::string_view name, float value);
    void SetVariable(std::string_view name, int value);
    void GetQualityOverride(std::string_view name, float& value) const;
    float GetLevelAddition(std::string_view name) const;  // of all levels that he has left behind
    float GetLevelAddition(int level, std::string_view name) const;

    const Tables::GodWish& m_Configuration;
    int m_Level, m_Quality;
    AbilityHandler m_Ability;
};

}  // namespace Ashvane::Gameplay
