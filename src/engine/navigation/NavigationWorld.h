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

// The surfaces of the standing scenes, one for each type of agent. They are built side by side while the frame goes on;
// who asks for one that isn't ready waits for it.
class NavigationWorld : public Tracked {
public:
    void Use(const NavigationSettings& settings);
    const NavigationSettings& Settings() const { return m_Settings; }

    const NavSurface* SurfaceFor(int agentType);  // nullptr where nobody of this type can stand
    int Builds() const { return m_Builds; }       // grows with each change: spots of before are void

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
