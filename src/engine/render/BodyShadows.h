#pragma once

#include <unordered_map>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/render/FrameData.h"

namespace Ashvane::Engine {

// Shadows of skinned figures on machines without a graphics processor: the bounding box of each joint's vertices casts
// a soft ellipse on the ground, so the shadow moves like the figure.
class BodyShadows {
public:
    BodyShadows();
    void Add(const FrameData& frame, DrawList& paint);

private:
    struct Lump {  // bounding box of one joint's vertices, in the joint's axes
        std::size_t Bone = 0;
        Vector3 Middle, Half;
    };
    struct Body {
        Ref<const Model> Shape;
        std::vector<Lump> Lumps;
    };
    const std::vector<Lump>& LumpsOf(const Figure& figure);

    Pixels m_Disc;
    std::unordered_map<int, Body> m_Bodies;  // by id of the model
};

}  // namespace Ashvane::Engine
