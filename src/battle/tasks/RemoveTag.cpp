/*
 * Takes one authored tag off the tree's own monster and succeeds at once, whatever tags the
 * monster had.
 */
#include "actors/DescribeActorTag.h"
#include "battle/tasks/MonsterActionTask.h"

namespace Ashvane {

class RemoveTag : public MonsterActionTask {
public:
    ActorTag Tag{};

private:
    void Execute() override;
};

DESCRIBE(RemoveTag, (), Tag);

CONTENT_KIND(Engine::TreeNode, RemoveTag);

void RemoveTag::Execute() {
    Self()->RemoveTag(Tag);
    End(true);
}

}  // namespace Ashvane
