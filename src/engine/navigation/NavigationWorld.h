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
// waits for a mesh that isn't ready.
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
    void Build(Scene& scene);
    std::vector<WalkBody> FindBodies() const;
    int AreaOf(const SceneObject& object) const;

    NavigationSettings m_Settings;
    std::vector<Entry> m_Surfaces;
    int m_Builds = 0;
    bool m_Listens = false;
};

}  // namespace Ashvane::Engine
