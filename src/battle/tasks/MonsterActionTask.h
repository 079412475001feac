#pragma once

#include "actors/MonsterActor.h"
#include "actors/PlayerActor.h"
#include "engine/behaviour/ActionTask.h"
#include "engine/behaviour/BoundForm.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

struct TreeUser;

// What a monster does in one step of its tree. Each is one source beside this header, and named by the trees.
class MonsterActionTask : public Engine::ActionTask<MonsterActor> {
public:
    // What the authored settings ask for and a monster with this tree hasn't got. Checks of the content ask; the task
    // needn't be bound for it.
    virtual std::string FindMistake(const TreeUser& user) const { return {}; }

protected:
    void Halt() const;  // where it stands
    void SetWalking() const;
    static PlayerActor* Player();  // none between two heroes
};

}  // namespace Ashvane
