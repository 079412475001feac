/*
 * Makes the sample types known to the engine by name. `DESCRIBE` lists the fields of a type, and
 * `AddSampleKinds` puts the types into the registry of their base: `Component`, `StateBehaviour`
 * or `TreeNode`. A type with no description here, such as `Gatekeeper` or `Striding`, is still
 * added as a kind. A renamed field has to be followed in its `DESCRIBE` line, and a new type needs
 * its `Add` line too.
 */
#include "samples/Samples.h"

#include "engine/assets/AssetReferences.h"
#include "engine/behaviour/BoundForm.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "samples/Hunt.h"
#include "samples/Patrol.h"
#include "samples/Push.h"
#include "samples/Rehearsal.h"
#include "samples/showroom/Overhead.h"
#include "samples/showroom/PlaysAtOnce.h"
#include "samples/showroom/Programme.h"

DESCRIBE(Ashvane::Patrol, (), Places);
DESCRIBE(Ashvane::Push, (), Velocity);
DESCRIBE(Ashvane::Rehearsal, (), States, Pause);
DESCRIBE(Ashvane::Thinking, (), Tree);
DESCRIBE(Ashvane::WalkRounds, (), Points);
DESCRIBE(Ashvane::Sees, (), Prey, Range);
DESCRIBE(Ashvane::Chase, (), Prey, Reach, GiveUp);
DESCRIBE(Ashvane::Say, (), Text);

DESCRIBE(Ashvane::FloorTouch, (), Eye);
DESCRIBE(Ashvane::Overhead, (), Over, Offset, Eye);
DESCRIBE(Ashvane::Programme, (), Shown, Choice, Pattern, Health, HeadBar, Number);
DESCRIBE(Ashvane::Stick, (), Knob, Reach);
DESCRIBE(Ashvane::Visitor, (), Speed, Eye, Pad, Floor, Figures);

namespace Ashvane {

using namespace Engine;

// The registries are separate for each base, so a new tree node belongs under `Kinds<TreeNode>`,
// not under `Kinds<Component>`.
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

    Kinds<Component>::Add<FloorTouch>("FloorTouch");
    Kinds<Component>::Add<Overhead>("Overhead");
    Kinds<Component>::Add<PlaysAtOnce>("PlaysAtOnce");
    Kinds<Component>::Add<Programme>("Programme");
    Kinds<Component>::Add<Stick>("Stick");
    Kinds<Component>::Add<Visitor>("Visitor");
}

}  // namespace Ashvane
