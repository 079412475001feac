/*
 * Turns the hero about the vertical axis to face the target, once when the clip starts and again
 * at each evaluation.
 */
#include "ui/timelines/ForwardToOrigin.h"

#include "engine/data/Kinds.h"
#include "engine/timeline/DescribeTimeline.h"

DESCRIBE(Ashvane::ForwardToOrigin, (Ashvane::Engine::TimelineClip));

namespace Ashvane {

CONTENT_KIND(Engine::TimelineClip, ForwardToOrigin);

void ForwardToOrigin::Turn() {
    if (!LocalPlayerTrans || !LookAtTrans) return;
    Engine::Vector3 way = LookAtTrans->Position() - LocalPlayerTrans->Position();
    // Dropping the height difference keeps the hero upright. At a millimetre or less from the
    // target no direction is left, and he keeps his rotation.
    way.y = 0;
    if (Engine::Length(way) > 0.001f) LocalPlayerTrans->SetRotation(Engine::LookRotation(way));
}

}  // namespace Ashvane
