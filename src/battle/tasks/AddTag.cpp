/*
 * Gives the monster a tag and succeeds at once; the task doesn't take the tag away when it ends.
 */
#include "actors/DescribeActorTag.h"
#include "battle/tasks/MonsterActionTask.h"

namespace Ashvane {

class AddTag : public MonsterActionTask {
public:
    ActorTag Tag{};

private:
    void Execute() override;
};

DESCRIBE(AddTag, (), Tag);

CONTENT_KIND(Engine::TreeNode, AddTag);

void AddTag::Execute() {
    Self()->AddTag(Tag);
    End(true);
}

}  // namespace Ashvane
