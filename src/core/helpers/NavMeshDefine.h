#pragma once

#include <string_view>

namespace Ashvane {

// An area of the navigation mesh. An unknown name gives the index -1 and bit 31 as mask.
struct NavmeshAreaProperty {
    explicit NavmeshAreaProperty(std::string_view name);

    int Layer;
    int Mask;
};

class NavMeshDefine {
public:
    static const NavmeshAreaProperty& Walkable();
    static const NavmeshAreaProperty& NotWalkable();
    static const NavmeshAreaProperty& Jump();
    static const NavmeshAreaProperty& CanFly();
    static const NavmeshAreaProperty& Trap();

    static int GetAgentType(std::string_view agentName);  // -1 when unknown
};

}  // namespace Ashvane
