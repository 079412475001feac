#pragma once

#include <unordered_map>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/render/FrameData.h"

namespace Ashvane::Engine {

// Shadows of all that bends, for machines that can't work out real ones: each joint's lump of vertices casts a soft
// ellipse on the ground, so the shadow runs and strikes with its figure.
class BodyShadows {
public:
    BodyShadows();
    void Add(const FrameData& frame, DrawList& paint);

private:
    struct Lump {  // around the vertices of one joint, in the joint's own axes
        std::size_t Bone = 0;
        Vector3 Middle, Half;
    };
    struct Body {
        Ref<const Model> Shape;
        std::vector<Lump> Lumps;
    };
    const std::vector<Lump>& LumpsOf(const Figure& figure);

    Pixels m_Disc;
    std::unordered_map<int, Body> m_Bodies;  // by model
};

}  // namespace Ashvane::Engine
