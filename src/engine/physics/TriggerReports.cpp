/*
 * Finds out which characters are in which triggers and tells the triggers' components what changed
 * since the last step. Run compares the meetings it finds with m_Reported, the sorted list of
 * meetings already told, then calls Exit for those that ended and Enter for those that began. Both
 * update that list before Tell makes the callbacks, since a callback may lead to Forget, which
 * changes it too.
 */
#include "engine/physics/TriggerReports.h"

#include <algorithm>
#include <iterator>

#include "engine/base/PerWorld.h"
#include "engine/physics/Collider.h"
#include "engine/physics/ColliderWorld.h"
#include "engine/scene/Callbacks.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

// A callback may disable or destroy colliders of later reports, so each report checks its own again.
void TriggerReports::Run() {
    const std::vector<Meeting> now = FindMeetings();
    std::vector<Meeting> ended, begun;
    // Both lists must be sorted by key here. With A and B reported and B and C found, A has ended,
    // C has begun, and B causes no call.
    std::ranges::set_difference(m_Reported, now, std::back_inserter(ended), {}, &Meeting::Key, &Meeting::Key);
    std::ranges::set_difference(now, m_Reported, std::back_inserter(begun), {}, &Meeting::Key, &Meeting::Key);
    for (const Meeting& meeting : ended) Exit(meeting);
    for (const Meeting& meeting : begun) Enter(meeting);
}

std::vector<TriggerReports::Meeting> TriggerReports::FindMeetings() {
    auto& world = PerWorld<ColliderWorld>();
    world.Refresh();
    std::vector<Meeting> meetings;
    constexpr int everywhere = -1;
    world.VisitAll([&](const ColliderWorld::Body& character) {
        if (!character.IsCharacter) return;
        const HullProbe probe(character.Form.Box);
        // The extent only picks candidates; the probe decides whether the shapes touch.
        world.VisitMeeting(Extent::Of(character.Form.Reach()), everywhere, [&](const ColliderWorld::Body& body) {
            // A trigger created in this step hasn't had its OnStart yet: it reports in the next step.
            const bool reports = body.Owner->IsTrigger && !body.IsCharacter && body.Owner->Started();
            if (reports && probe.Touches(body.Form)) meetings.push_back({body.Owner, character.Owner});
        });
    });
    std::ranges::sort(meetings, {}, &Meeting::Key);
    return meetings;
}

void TriggerReports::Exit(const Meeting& meeting) {
    const auto entry = std::ranges::lower_bound(m_Reported, meeting.Key(), {}, &Meeting::Key);
    if (entry == m_Reported.end() || entry->Key() != meeting.Key()) return;  // a callback disabled one of the colliders
    m_Reported.erase(entry);
    Tell(meeting, Callbacks::TriggerExit);
}

void TriggerReports::Enter(const Meeting& meeting) {
    if (!meeting.Stands()) return;
    // Inserting at the lower bound keeps the list sorted, which the next Run and the search in
    // Exit rely on.
    m_Reported.insert(std::ranges::lower_bound(m_Reported, meeting.Key(), {}, &Meeting::Key), meeting);
    Tell(meeting, Callbacks::TriggerEnter);
}

void TriggerReports::Tell(const Meeting& meeting, void (*callback)(Component&, Collider&)) {
    for (Component* component : meeting.Trigger->Object().All<Component>()) {
        // Asked again for each component, because the callback before may have disabled either
        // collider.
        if (meeting.Stands()) callback(*component, *meeting.Character);
    }
}

bool TriggerReports::Meeting::Stands() const {
    return Trigger && Trigger->ActiveAndEnabled() && Character && Character->ActiveAndEnabled();
}

void TriggerReports::Forget(const Collider& side) {
    const int id = side.InstanceId();
    // The collider may be on either side of a meeting. Erasing keeps the order of the rest.
    std::erase_if(m_Reported,
                  [id](const Meeting& meeting) { return meeting.Trigger.Id() == id || meeting.Character.Id() == id; });
}

}  // namespace Ashvane::Engine
