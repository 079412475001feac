#pragma once

#include <unordered_map>

#include "engine/render/Shot.h"

namespace Ashvane::Engine {

class Camera;
class RenderDevice;

// Makes each frame's picture of all that is enabled. Order: Advance, then the interface and the console paint their
// part, then Draw.
class RenderWorld {
public:
    bool DrawOutline = true;  // the edges of figures that have some

    void Advance(float seconds);  // particles and trails

    Paint& Overlay() { return m_Shot.Overlay; }
    Paint& Room() { return m_Room; }        // pictures that stand among the things, in world units
    Paint& Backdrop(const Camera& camera);  // lies behind what this camera sees and hides the cameras before it

    void Draw(RenderDevice& device);
    Pixels Capture(RenderDevice& device);  // the same, and gives back the picture
    const Shot& Gather();                  // reads every component that is to be seen

private:
    void ClearPaint();
    void GatherFigures();
    void GatherCameras();
    void GatherEffects();

    Shot m_Shot;  // kept for its memory
    Paint m_Room;
    std::unordered_map<int, Paint> m_Backdrops;  // by camera, of this frame
};

}  // namespace Ashvane::Engine
