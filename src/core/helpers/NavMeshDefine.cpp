/*
 * Resolves the names of navigation areas to indices and masks, kept together in one
 * `KnownNavMeshAreas` object from `PerWorld`, and finds agent types by name.
 */
#include "core/helpers/NavMeshDefine.h"

#include "engine/base/PerWorld.h"
#include "engine/navigation/Navigation.h"

namespace Ashvane {

struct KnownNavMeshAreas {
    NavmeshAreaProperty Walkable{"Walkable"}, NotWalkable{"Not Walkable"}, Jump{"Jump"}, CanFly{"CanFly"}, Trap{"Trap"};
};

// Area 3 gives the mask 8. The `& 31u` keeps the shift within the width of the integer: -1 becomes
// 31, where shifting by the unmasked value would be undefined. `Layer` must stay declared before
// `Mask`, which reads it.
NavmeshAreaProperty::NavmeshAreaProperty(std::string_view name)
    : Layer(Engine::Navigation::Area(name)), Mask(int(1u << (unsigned(Layer) & 31u))) {}

const NavmeshAreaProperty& NavMeshDefine::Walkable() { return Engine::PerWorld<KnownNavMeshAreas>().Walkable; }
const NavmeshAreaProperty& NavMeshDefine::NotWalkable() { return Engine::PerWorld<KnownNavMeshAreas>().NotWalkable; }
const NavmeshAreaProperty& NavMeshDefine::Jump() { return Engine::PerWorld<KnownNavMeshAreas>().Jump; }
const NavmeshAreaProperty& NavMeshDefine::CanFly() { return Engine::PerWorld<KnownNavMeshAreas>().CanFly; }
const NavmeshAreaProperty& NavMeshDefine::Trap() { return Engine::PerWorld<KnownNavMeshAreas>().Trap; }

int NavMeshDefine::GetAgentType(std::string_view agentName) {
    for (int i = 0; i < Engine::Navigation::AgentTypeCount(); i++) {
        // The position in the list and the type's id are different numbers; callers get the id.
        const int type = Engine::Navigation::AgentTypeAt(i);
        if (Engine::Navigation::AgentTypeName(type) == agentName) return type;
    }
    return -1;
}

}  // namespace Ashvane
