/*
 * Builds a navigation mesh for each agent type from the scene's solid colliders and hands it out.
 * Build collects the bodies, then either brings a known ground with the same bodies to the front
 * or starts background work for a new one. SurfaceFor looks only at the front ground and takes
 * over a mesh when it is first asked for. m_Builds grows with each change, which tells holders of
 * spots that theirs are out of date.
 */
#include "engine/navigation/NavigationWorld.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/assets/SceneChanges.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/navigation/NavArea.h"
#include "engine/physics/ColliderWorld.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

void NavigationWorld::Use(const NavigationSettings& settings) {
    m_Settings = settings;
    // The kept meshes were built with the old settings. Until the next Build there is no ground,
    // and SurfaceFor returns nullptr.
    m_Grounds.clear();
    m_Builds++;
    // Use can run repeatedly, but a second listener would build each scene twice.
    if (!std::exchange(m_Listens, true)) PerWorld<SceneChanges>().Standing.Add(Bind<&NavigationWorld::Build>(*this));
}

const NavSurface* NavigationWorld::SurfaceFor(int agentType) {
    if (m_Grounds.empty() || m_Grounds.front().Surfaces.empty()) return nullptr;
    std::vector<Entry>& surfaces = m_Grounds.front().Surfaces;
    // Also keeps an unknown type in range by giving it the first mesh.
    const int index = agentType >= 0 && agentType < static_cast<int>(surfaces.size()) ? agentType : 0;
    Entry& entry = surfaces[index];
    if (entry.Coming.valid()) {
        // Waits for the thread and leaves the future invalid, so this runs once for an entry. If
        // the mesh is null, Surface stays empty and later calls return nullptr at once.
        if (SurfaceMesh mesh = entry.Coming.get()) {
            entry.Surface =
                std::make_unique<NavSurface>(std::move(mesh), m_Settings.Agents[index], m_Settings.Layers.Mask);
        }
    }
    return entry.Surface.get();
}

void NavigationWorld::Build(Scene&) {
    constexpr std::size_t MostGrounds = 64;
    // Counts for a known ground too, since spots from the ground before it don't fit its meshes.
    m_Builds++;
    std::vector<WalkBody> bodies = FindBodies();
    // The same room can have its colliders in another order.
    const auto known = std::ranges::find_if(
        m_Grounds, [&](const Ground& ground) { return std::ranges::is_permutation(ground.Bodies, bodies); });
    if (known != m_Grounds.end()) {
        // With C known, A B C becomes C A B. The order is by last use, so the one dropped below is
        // the longest unused.
        std::rotate(m_Grounds.begin(), known, known + 1);
        return;
    }
    // This can block: the future of a mesh still being built waits for its thread when it is
    // destroyed.
    if (m_Grounds.size() == MostGrounds) m_Grounds.pop_back();
    std::vector<Entry> surfaces = BeginSurfaces(bodies);
    m_Grounds.insert(m_Grounds.begin(), {std::move(bodies), std::move(surfaces)});
}

std::vector<NavigationWorld::Entry> NavigationWorld::BeginSurfaces(const std::vector<WalkBody>& bodies) const {
    std::vector<Entry> surfaces;
    // ReachOf needs at least one body.
    if (bodies.empty()) return surfaces;
    const Extent reach = ReachOf(bodies);
    const Vector3 size = reach.High - reach.Low;
    if (!(std::max(size.x, size.z) <= WidestWorld)) {  // `!(a <= b)` also refuses infinite and NaN sizes
        Log::Write(LogLevel::Error, fmt::format("nobody can walk here: floors and walls span {} x {} metres, and "
                                                "{} are the most",
                                                size.x, size.z, WidestWorld));
        return surfaces;
    }
    // When the system has no thread left, std::async leaves the work to the first call that waits for its result.
    const auto fill = [bodies] { return FillColumns(bodies); };
    // The columns are filled once and shared by the builds for the agent types, each of which
    // waits for them. The last one to let go frees them.
    const std::shared_future<Columns> columns = std::async(fill).share();
    for (const NavigationSettings::Agent& agent : m_Settings.Agents) {
        // Captures copies because the task can outlive this loop and a change of the settings.
        const auto build = [columns, agent] { return BuildSurface(columns.get(), agent); };
        surfaces.push_back({std::async(build), nullptr});
    }
    return surfaces;
}

std::vector<WalkBody> NavigationWorld::FindBodies() const {
    std::vector<WalkBody> bodies;
    auto& world = PerWorld<ColliderWorld>();
    // Brings the collider world up to date before its bodies are read.
    world.Refresh();
    world.VisitAll([&](const ColliderWorld::Body& body) {
        const SceneObject& object = body.Owner->Object();
        const bool isFloor = !body.Owner->IsTrigger && !body.IsCharacter;
        if (isFloor && (m_Settings.Layers.Mask & LayerMask(object.Layer)) != 0) {
            bodies.push_back({body.Form, AreaOf(object)});
        }
    });
    return bodies;
}

int NavigationWorld::AreaOf(const SceneObject& object) const {
    std::string name = "Walkable";
    // The nearest NavArea wins, starting with the object itself, so a child can override its
    // parent.
    for (const SceneObject* above = &object; above != nullptr; above = above->Parent()) {
        if (const auto* const area = above->Get<NavArea>()) {
            name = area->Area;
            break;
        }
    }
    if (name == "Not Walkable") return WalkBody::Forbidden;
    const auto found = std::ranges::find(m_Settings.Areas, name);
    // Index 2 gives 3, since 0 means not walkable. An unknown name gives 1, the first area.
    return found != m_Settings.Areas.end() ? static_cast<int>(found - m_Settings.Areas.begin()) + 1 : 1;
}

}  // namespace Ashvane::Engine
