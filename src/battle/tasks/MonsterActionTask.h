#pragma once

#include "actors/MonsterActor.h"
#include "actors/PlayerActor.h"
#include "engine/behaviour/ActionTask.h"
#include "engine/behaviour/BoundForm.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

struct TreeUser;

// One action of a monster in its behaviour tree. Each task is one source beside this header; trees name it by its
// class.
class MonsterActionTask : public Engine::ActionTask<MonsterActor> {
public:
    // Describes what the authored settings need but the monster lacks; empty when all is right. Called by content
    // checks on tasks that aren't bound to a monster.
    virtual std::string FindMistake(const TreeUser& user) const { return {}; }

protected:
    void Halt() const;  // stops the monster where it stands
    void SetWalking() const;
    static PlayerActor* Player();  // none while no hero is loaded
};

}  // namespace Ashvane
