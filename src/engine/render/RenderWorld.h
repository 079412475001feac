#pragma once

#include <unordered_map>

#include "engine/render/FrameData.h"

namespace Ashvane::Engine {

class Camera;
class RenderDevice;

// Makes each frame's picture of all that is enabled. Order: Advance, then the interface and the console paint their
// part, then Draw.
class RenderWorld {
public:
    bool DrawOutline = true;  // the edges of figures that have some

    void Advance(float seconds);  // particles and trails

    DrawList& Overlay() { return m_Frame.Overlay; }
    DrawList& Room() { return m_Room; }        // pictures that stand among the things, in world units
    DrawList& Backdrop(const Camera& camera);  // lies behind what this camera sees and hides the cameras before it

    void Draw(RenderDevice& device);
    Pixels Capture(RenderDevice& device);  // the same, and gives back the picture
    const FrameData& Gather();             // reads every component that is to be seen

private:
    void ClearPaint();
    void GatherFigures();
    void OpenAroundHero();
    void GatherCameras();
    void GatherEffects();

    FrameData m_Frame;  // kept for its memory
    DrawList m_Room;
    std::unordered_map<int, DrawList> m_Backdrops;  // by camera, of this frame
};

}  // namespace Ashvane::Engine
