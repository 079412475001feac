#pragma once

#include <future>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Tracked.h"
#include "engine/navigation/Columns.h"
#include "engine/navigation/NavSurface.h"
#include "engine/scene/Fwd.h"

namespace Ashvane::Engine {

// The navigation meshes of the loaded scenes, one for each type of agent. Background threads build them; SurfaceFor
// waits for a mesh that isn't ready. The meshes of earlier scenes are kept, since runs come back to the same rooms.
class NavigationWorld : public Tracked {
public:
    void Use(const NavigationSettings& settings);
    const NavigationSettings& Settings() const { return m_Settings; }

    const NavSurface* SurfaceFor(int agentType);  // nullptr when nothing is walkable for this type
    int Builds() const { return m_Builds; }  // grows when the meshes change, which makes every older NavSpot invalid

private:
    struct Entry {
        std::future<SurfaceMesh> Coming;
        std::unique_ptr<NavSurface> Surface;
    };
    struct Ground {
        std::vector<WalkBody> Bodies;  // what the meshes are made of
        std::vector<Entry> Surfaces;   // by type of agent; none when nobody can walk here
    };
    void Build(Scene& scene);
    std::vector<Entry> BeginSurfaces(const std::vector<WalkBody>& bodies) const;
    std::vector<WalkBody> FindBodies() const;
    int AreaOf(const SceneObject& object) const;

    NavigationSettings m_Settings;
    std::vector<Ground> m_Grounds;  // the loaded scenes' first, then those before them
    int m_Builds = 0;
    bool m_Listens = false;
};

}  // namespace Ashvane::Engine
