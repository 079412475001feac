#pragma once

#include <unordered_map>
#include <vector>

#include "engine/render/FrameData.h"

namespace Ashvane::Engine {

// Whether the figure is a part of the floor.
bool IsFloor(const Figure& figure, float ground);

// A picture of the ground from above with the shadows of walls, pillars and crates: red is missing sunlight, green is
// missing light from the sky. Made again only when one of them appears, disappears or moves.
class GroundShadowMap {
public:
    // The full picture has shadows of its own and looks up here which of them are the room's. So skinned parts of the
    // room, such as the leaves of gates, count in their rest pose. In the simple picture BodyShadows draws them.
    explicit GroundShadowMap(bool full = false);
    bool Update(const FrameData& frame);  // returns whether the picture has changed

    const Pixels& Picture() const { return m_Picture; }
    Rect Area() const { return m_Area; }  // the area of the ground in x and z; the first row has the lowest z

private:
    struct Known {
        Matrix4 World;
        unsigned From = 0, Seen = 0;  // frame numbers: since when it counts as still, and when it was last there
    };
    // Kept, since new memory takes longer than the drawing.
    struct Shadows {
        std::vector<float> Ground;  // for each texel, from 0 (open) to 1 (covered)
        std::vector<float> Spare;
    };
    std::vector<const Figure*> Standing(const FrameData& frame);
    void FindArea(const FrameData& frame);
    void Draw(const std::vector<const Figure*>& standing, const FrameData& frame);

    bool m_Full;
    Pixels m_Picture;
    Rect m_Area;
    Shadows m_Sunless, m_Skyless;
    std::unordered_map<int, Known> m_Known;  // by id of the renderer
    std::vector<int> m_Drawn;                // ids of the renderers in the current picture
    Vector3 m_Sun;
    unsigned m_Frame = 0;
};

}  // namespace Ashvane::Engine
