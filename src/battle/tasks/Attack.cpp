/*
 * Chooses the attack's skill by its place in the monster's list, and lets the content check report
 * a fixed index that lies outside the list.
 */
#include <fmt/format.h>

#include "abilities/SkillDirector.h"
#include "battle/tasks/AttackTask.h"
#include "battle/tasks/TreeUser.h"

namespace Ashvane {

// Uses the skill with this index in the monster's list.
class Attack : public AttackTask {
public:
    Engine::Bound<int> SkillIndex;

    std::string FindMistake(const TreeUser& user) const override;

private:
    const SkillAbility* FindSkill() const override;
};

DESCRIBE(Attack, (AttackTask), SkillIndex);

CONTENT_KIND(Engine::TreeNode, Attack);

const SkillAbility* Attack::FindSkill() const {
    const std::vector<SkillAbility>& skills = Self()->SkillDirector().Skills();
    // A negative index becomes a huge unsigned number, so one comparison rejects it too: with 3
    // skills, 2 is found, while 3 and -1 give none.
    const auto index = std::size_t(SkillIndex.Get());
    return index < skills.size() ? &skills[index] : nullptr;
}

std::string Attack::FindMistake(const TreeUser& user) const {
    const auto index = std::size_t(SkillIndex.Get());
    // An index that comes from a variable is accepted, as its value is only known while the tree
    // runs.
    if (!SkillIndex.Variable().empty() || index < user.Monster.Skills.size()) return {};
    return fmt::format("there is no skill at {}, it has {}", index, user.Monster.Skills.size());
}

}  // namespace Ashvane
