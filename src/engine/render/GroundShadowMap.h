#pragma once

#include <unordered_map>
#include <vector>

#include "engine/render/FrameData.h"

namespace Ashvane::Engine {

// Whether it is part of the ground that others stand on.
bool IsFloor(const Figure& figure, float ground);

// A picture of the ground from above: where walls, pillars and crates keep the sun (red) and the open sky (green) away.
// Worked out anew only when one of them comes, goes or moves. What bends has its shadow from BodyShadows.
class GroundShadowMap {
public:
    GroundShadowMap();
    bool Update(const FrameData& frame);  // true when the picture has changed

    const Pixels& Picture() const { return m_Picture; }
    Rect Area() const { return m_Area; }  // of the ground, in x and z; its first row lies at the lowest z

private:
    struct Known {
        Matrix4 World;
        unsigned From = 0, Seen = 0;  // frames: when it counts as standing, and when it was there last
    };
    std::vector<const Figure*> Standing(const FrameData& frame);
    void FindArea(const FrameData& frame);
    void Draw(const std::vector<const Figure*>& standing, const FrameData& frame);

    Pixels m_Picture;
    Rect m_Area;
    std::unordered_map<int, Known> m_Known;  // by renderer
    std::vector<int> m_Drawn;                // renderers
    Vector3 m_Sun;
    unsigned m_Frame = 0;
};

}  // namespace Ashvane::Engine
