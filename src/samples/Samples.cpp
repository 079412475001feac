#include "samples/Samples.h"

#include "engine/assets/AssetReferences.h"
#include "engine/behaviour/BoundForm.h"
#include "engine/data/Kinds.h"
#include "samples/Hunt.h"
#include "samples/Patrol.h"
#include "samples/Push.h"
#include "samples/Rehearsal.h"

DESCRIBE(Ashvane::Patrol, (), Places);
DESCRIBE(Ashvane::Push, (), Velocity);
DESCRIBE(Ashvane::Rehearsal, (), States, Pause);
DESCRIBE(Ashvane::Thinking, (), Tree);
DESCRIBE(Ashvane::WalkRounds, (), Points);
DESCRIBE(Ashvane::Sees, (), Prey, Range);
DESCRIBE(Ashvane::Chase, (), Prey, Reach, GiveUp);
DESCRIBE(Ashvane::Say, (), Text);

namespace Ashvane {

using namespace Engine;

void AddSampleKinds() {
    Kinds<Component>::Add<Gatekeeper>("Gatekeeper");
    Kinds<Component>::Add<Patrol>("Patrol");
    Kinds<Component>::Add<Push>("Push");
    Kinds<Component>::Add<Rehearsal>("Rehearsal");
    Kinds<StateBehaviour>::Add<StatePrinter>("StatePrinter");

    Kinds<Component>::Add<Striding>("Striding");
    Kinds<Component>::Add<Thinking>("Thinking");
    Kinds<TreeNode>::Add<WalkRounds>("WalkRounds");
    Kinds<TreeNode>::Add<Sees>("Sees");
    Kinds<TreeNode>::Add<Chase>("Chase");
    Kinds<TreeNode>::Add<Say>("Say");
}

}  // namespace Ashvane
