/*
 * Answers casts and overlap tests in two stages: ColliderWorld visits the bodies around the
 * probe's path or extent, then the probe tests the exact shape of each. Cast and Overlap are
 * templates over the probe, and the public queries just build a probe and a filter for them. Both
 * refresh the world before visiting it and collect through a Ranking, so the order of the visit
 * doesn't decide the order of the results.
 */
#include "engine/physics/Physics.h"

#include <algorithm>
#include <cmath>

#include "engine/base/PerWorld.h"
#include "engine/physics/Collider.h"
#include "engine/physics/ColliderWorld.h"
#include "engine/physics/TriggerReports.h"

namespace Ashvane::Engine::Physics {

namespace {

// The filter of a query.
struct Wanted {
    int Mask;
    Triggers With;

    // Looks at triggers alone; Mask is handed to the visits of ColliderWorld instead.
    bool operator()(const ColliderWorld::Body& body) const { return With == Triggers::Find || !body.Owner->IsTrigger; }
};

// Keeps the first results of a fixed order in the caller's buffer.
template <class T, class Before> class Ranking {
public:
    Ranking(std::span<T> results, Before before) : m_Results(results), m_Before(before) {}

    // Inserts from the back and shifts later results up by one. In a full buffer the last result
    // gives way: with distances 3 and 5 in two slots, adding 4 drops the 5 and leaves 3 and 4,
    // while adding 6 changes nothing.
    void Add(const T& result) {
        if (Full()) {
            // An empty buffer counts as full, and back() must not be called on it.
            if (m_Results.empty() || !m_Before(result, m_Results.back())) return;
            m_Count--;
        }
        std::size_t index = m_Count++;
        for (; index > 0 && m_Before(result, m_Results[index - 1]); index--) m_Results[index] = m_Results[index - 1];
        m_Results[index] = result;
    }
    bool Full() const { return m_Count == m_Results.size(); }
    int Count() const { return static_cast<int>(m_Count); }

private:
    std::span<T> m_Results;
    Before m_Before;
    std::size_t m_Count = 0;
};

bool Nearer(const Hit& a, const Hit& b) {
    return a.Distance != b.Distance ? a.Distance < b.Distance : a.Body.Id() < b.Body.Id();
}
bool Older(const Ref<Collider>& a, const Ref<Collider>& b) { return a.Id() < b.Id(); }

// One infinite or NaN coordinate makes the sum infinite or NaN, so a single test covers all three.
bool IsFinite(Vector3 vector) { return std::isfinite(vector.x + vector.y + vector.z); }

template <class Probe>
int Cast(const Probe& probe, Vector3 direction, float length, std::span<Hit> hits, const Wanted& wanted) {
    direction = Normalize(direction);
    // The comparisons are negated so that NaN, which fails every one of them, is turned down too.
    // An infinite length is allowed.
    if (hits.empty() || !(length >= 0) || !IsFinite(probe.Center) || !(Dot(direction, direction) > 0)) return 0;
    auto& world = PerWorld<ColliderWorld>();
    world.Refresh();
    Ranking ranking(hits, Nearer);
    const Sweep sweep(probe.Center, probe.Reach(), direction);
    world.VisitAlong(sweep, length, wanted.Mask, [&](const ColliderWorld::Body& body) {
        if (!wanted(body)) return;
        Contact contact{probe.Center, -direction};
        // Touches has to come first: DistanceTo gives Never for a ball that starts inside a box,
        // which would lose that collider. When it touches, the contact prepared above stays as it
        // is. A ray's Touches is always false, so a ray that starts inside ends up with Never.
        const float distance = probe.Touches(body.Form) ? 0 : probe.DistanceTo(body.Form, direction, length, contact);
        if (distance == Never) return;
        // With one slot and a hit at 10, the length below drops to about 10.00101. A later hit at
        // exactly 10 is still measured and can win by its lower id; one at 10.0005 is measured
        // too, but the Ranking turns it down.
        ranking.Add({contact.Point, contact.Normal, distance, body.Owner});
        // The buffer is full: ignores everything further away from now on. The small margin keeps hits at the same
        // distance, of which the lower instance id comes first.
        if (ranking.Full()) length = std::min(length, hits.back().Distance * 1.0001f + 1e-5f);
    });
    return ranking.Count();
}

template <class Probe> int Overlap(const Probe& probe, std::span<Ref<Collider>> found, const Wanted& wanted) {
    if (found.empty() || !IsFinite(probe.Center)) return 0;
    auto& world = PerWorld<ColliderWorld>();
    world.Refresh();
    Ranking ranking(found, Older);
    const Extent extent = Extent::Of({probe.Center, probe.Reach()});
    // The extent is only a coarse, axis-aligned choice around the probe; Touches decides on the
    // real shapes.
    world.VisitMeeting(extent, wanted.Mask, [&](const ColliderWorld::Body& body) {
        if (wanted(body) && probe.Touches(body.Form)) ranking.Add(body.Owner);
    });
    return ranking.Count();
}

HullProbe BoxProbe(Vector3 center, Vector3 half, Quaternion rotation) {
    return HullProbe({.Center = center, .Axes = AxesOf(rotation), .Half = half});
}

}  // namespace

int Raycast(Vector3 origin, Vector3 direction, float length, int mask, std::span<Hit> hits, Triggers triggers) {
    return Cast(RayProbe{origin}, direction, length, hits, {mask, triggers});
}

int SphereCast(Vector3 center, float radius, Vector3 direction, float length, int mask, std::span<Hit> hits,
               Triggers triggers) {
    return Cast(BallProbe{center, radius}, direction, length, hits, {mask, triggers});
}

int BoxCast(Vector3 center, Vector3 halfExtents, Quaternion rotation, Vector3 direction, float length, int mask,
            std::span<Hit> hits, Triggers triggers) {
    return Cast(BoxProbe(center, halfExtents, rotation), direction, length, hits, {mask, triggers});
}

int OverlapSphere(Vector3 center, float radius, int mask, std::span<Ref<Collider>> found, Triggers triggers) {
    return Overlap(BallProbe{center, radius}, found, {mask, triggers});
}

int OverlapBox(Vector3 center, Vector3 halfExtents, Quaternion rotation, int mask, std::span<Ref<Collider>> found,
               Triggers triggers) {
    return Overlap(BoxProbe(center, halfExtents, rotation), found, {mask, triggers});
}

void Use(const PhysicsSettings& settings) { PerWorld<ColliderWorld>().Use(settings); }

void ReportTriggers() { PerWorld<TriggerReports>().Run(); }

}  // namespace Ashvane::Engine::Physics
