/*
 * Swaps the hero's skills of one type for authored ones while an ability is held. Enable checks
 * the list, changes the skills and then starts an effect, whose only task is to reset that skill
 * type at the end.
 */
#include "abilities/AbilityTag.h"
#include "abilities/passivities/AbilityPassivity.h"
#include "abilities/passivities/PassivityEffect.h"
#include "actors/PlayerActor.h"
#include "data/rows/DescribeEnumerations.h"
#include "data/rows/Skill.h"
#include "data/tables/RowID.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// Replaces skills of the hero.
class AbilityPassivity_ModifySkill : public AbilityPassivity {
public:
    Tables::SkillType SkillType{};  // the skills that are replaced
    // Normal attacks: a combo in this order. Godlike skills: the second one is for a full bar.
    std::vector<Tables::RowID<Tables::Skill>> NewSkills;

    void Enable(IAbilityBehaviour& behaviour) const override;

private:
    class Effect;
};

DESCRIBE(AbilityPassivity_ModifySkill, (), SkillType, NewSkills);

CONTENT_KIND(AbilityPassivity, AbilityPassivity_ModifySkill);

class AbilityPassivity_ModifySkill::Effect : public PassivityEffect {
public:
    void Begin(PlayerActor& hero, Tables::SkillType skillType) {
        m_Hero = &hero;
        m_SkillType = skillType;
    }

protected:
    void Undo() override {
        // While the director is clearing its abilities, the reset is left out.
        if (!Ability().Director()->IsClearing()) m_Hero->ResetSkill(m_SkillType);
    }

private:
    PlayerActor* m_Hero = nullptr;  // outlives the abilities
    Tables::SkillType m_SkillType{};
};

void AbilityPassivity_ModifySkill::Enable(IAbilityBehaviour& behaviour) const {
    auto* const hero = behaviour.OwnerAs<PlayerActor>();
    // Godlike skills need two entries, other types one. A list that is too short changes nothing
    // and starts no effect, so no reset follows either.
    const std::size_t needed = SkillType == Tables::SkillType::Godlike ? 2 : 1;
    if (hero == nullptr || NewSkills.size() < needed) return;
    hero->ChangeSkill(SkillType, behaviour.Tag().GodType(), behaviour,
                      std::vector<int>(NewSkills.begin(), NewSkills.end()));
    PassivityEffect::For<Effect>(behaviour).Begin(*hero, SkillType);
}

}  // namespace Ashvane
