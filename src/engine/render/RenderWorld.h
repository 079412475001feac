#pragma once

#include <unordered_map>

#include "engine/render/FrameData.h"

namespace Ashvane::Engine {

class Camera;
class RenderDevice;

// Gathers everything visible into each frame's picture. Call Advance first, then let the UI and the debug windows draw
// into their lists, then call Draw.
class RenderWorld {
public:
    bool DrawOutline = true;  // false hides the outlines of all figures

    void Advance(float seconds);  // particles and trails

    DrawList& Overlay() { return m_Frame.Overlay; }
    DrawList& Room() { return m_Room; }        // for graphics in the room, in world units
    DrawList& Backdrop(const Camera& camera);  // drawn behind what this camera sees; covers earlier cameras

    void Draw(RenderDevice& device);
    Pixels Capture(RenderDevice& device);  // like Draw, but returns the picture
    const FrameData& Gather();             // reads all visible components

private:
    void ClearPaint();
    void GatherFigures();
    void OpenAroundHero();
    void GatherCameras();
    void GatherEffects();

    FrameData m_Frame;  // kept between frames to reuse its memory
    DrawList m_Room;
    std::unordered_map<int, DrawList> m_Backdrops;  // of this frame, by id of the camera
};

}  // namespace Ashvane::Engine
