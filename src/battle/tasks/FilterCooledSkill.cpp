#include <map>

#include "abilities/SkillDirector.h"
#include "battle/tasks/MonsterActionTask.h"
#include "core/helpers/MathematicUtility.h"
#include "core/helpers/Utility.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "engine/loop/Time.h"

namespace Ashvane {

// Chooses a boss's next skill among those that have cooled down. The weights depend on the distance to the hero and on
// the boss's health. Fails when no skill has cooled down.
class FilterCooledSkill : public MonsterActionTask {
public:
    // By skill id: the game time from which the skill is ready again.
    Engine::Bound<std::map<std::string, float>> SkillCoolingTick;
    Engine::Bound<int> ChoiceSkillIndex;  // index of the chosen skill among the boss's skills

private:
    void Execute() override;
    bool IsCooled(const SkillAbility& skill) const;
    std::size_t ChoiceSkill(const std::vector<const SkillAbility*>& cooled) const;
    int StageIndex() const;
};

DESCRIBE(FilterCooledSkill, (), SkillCoolingTick, ChoiceSkillIndex);

CONTENT_KIND(Engine::TreeNode, FilterCooledSkill);

void FilterCooledSkill::Execute() {
    const std::vector<SkillAbility>& skills = Self()->SkillDirector().Skills();
    std::vector<const SkillAbility*> cooled;
    for (const SkillAbility& skill : skills) {
        if (IsCooled(skill)) cooled.push_back(&skill);
    }
    if (cooled.empty()) return End(false);
    const SkillAbility* const chosen = cooled[ChoiceSkill(cooled)];
    ChoiceSkillIndex.Set(int(chosen - skills.data()));
    std::map<std::string, float> ticks = SkillCoolingTick.Get();
    ticks[std::to_string(chosen->ID)] = Engine::Time::Now() + chosen->Configuration()->CollingTime;
    SkillCoolingTick.Set(std::move(ticks));
    End(true);
}

bool FilterCooledSkill::IsCooled(const SkillAbility& skill) const {
    const std::map<std::string, float> ticks = SkillCoolingTick.Get();
    const auto tick = ticks.find(std::to_string(skill.ID));
    return tick == ticks.end() || tick->second < Engine::Time::Now();
}

// The index of the chosen skill in `cooled`; 0 when there are no weights.
std::size_t FilterCooledSkill::ChoiceSkill(const std::vector<const SkillAbility*>& cooled) const {
    const PlayerActor* const player = Player();
    if (player == nullptr) return 0;
    const auto* const entries = SystemController::DataTableSystem->GetBossSkillWeightByStageAndDistance(
        Self()->ID, StageIndex(), MathematicUtility::GroundDistance(Self()->Position(), player->Position()));
    if (entries == nullptr) return 0;
    std::vector<float> weights;
    for (const SkillAbility* skill : cooled) {
        float weight = 0;
        for (const SkillWeight& entry : *entries) {
            if (entry.SkillId == skill->ID) weight = entry.Weight;
        }
        weights.push_back(weight);
    }
    return std::size_t(Utility::RandomByProbability(weights));
}

// One stage for each quarter of the boss's health: 0 for the highest quarter, 3 for the lowest.
int FilterCooledSkill::StageIndex() const {
    const AttributeProperty& attributes = Self()->Attribute();
    const float ratio =
        attributes.GetValue(AttributeType::CurrentHealth) / attributes.GetValue(AttributeType::MaxHealth);
    return ratio < 0.25f ? 3 : ratio < 0.5f ? 2 : ratio < 0.75f ? 1 : 0;
}

}  // namespace Ashvane
