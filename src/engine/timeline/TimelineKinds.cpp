/*
 * Describes the clip classes and registers the timeline's asset, component and clips under the
 * names that authored data uses. A new kind of clip needs both a description and an entry here.
 */
#include "engine/assets/AssetReferences.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/timeline/Appearance.h"
#include "engine/timeline/CameraShot.h"
#include "engine/timeline/DescribeTimeline.h"
#include "engine/timeline/Motion.h"
#include "engine/timeline/Timeline.h"
#include "engine/timeline/Timelines.h"

DESCRIBE(Ashvane::Engine::Appearance, (Ashvane::Engine::TimelineClip));
DESCRIBE(Ashvane::Engine::CameraShot, (Ashvane::Engine::TimelineClip), From, LookAt, FieldOfView, Glide);
DESCRIBE(Ashvane::Engine::Motion, (Ashvane::Engine::TimelineClip), Clip, Height);

namespace Ashvane::Engine {

void AddTimelineKinds() {
    Kinds<Asset>::Add<Timeline>("timeline");
    // Timeline::Load writes this name as the component's "kind", so both must agree.
    Kinds<Component>::Add<TimelinePlayer>("TimelinePlayer");
    Kinds<TimelineClip>::Add<Appearance>("Appearance");
    Kinds<TimelineClip>::Add<CameraShot>("CameraShot");
    Kinds<TimelineClip>::Add<Motion>("Motion");
}

}  // namespace Ashvane::Engine
