/*
 * Chooses the attack's skill by its id, so the order of the monster's list doesn't matter. The
 * running task searches the director's skills, while the content check searches the ids in the
 * monster's table row.
 */
#include <algorithm>

#include <fmt/format.h>

#include "abilities/SkillDirector.h"
#include "battle/tasks/AttackTask.h"
#include "battle/tasks/TreeUser.h"

namespace Ashvane {

// Uses the monster's skill with this id.
class AttackByID : public AttackTask {
public:
    int SkillId = 0;

    std::string FindMistake(const TreeUser& user) const override;

private:
    const SkillAbility* FindSkill() const override;
};

DESCRIBE(AttackByID, (AttackTask), SkillId);

CONTENT_KIND(Engine::TreeNode, AttackByID);

const SkillAbility* AttackByID::FindSkill() const {
    const std::vector<SkillAbility>& skills = Self()->SkillDirector().Skills();
    // Compares the ID of each skill; if two had the same one, the first in the list would be used.
    const auto found = std::ranges::find(skills, SkillId, &SkillAbility::ID);
    return found != skills.end() ? &*found : nullptr;
}

std::string AttackByID::FindMistake(const TreeUser& user) const {
    const std::vector<int>& skills = user.Monster.Skills;
    return std::ranges::count(skills, SkillId) > 0 ? "" : fmt::format("it has no skill {}", SkillId);
}

}  // namespace Ashvane
