#pragma once

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"
#include "engine/scene/Layers.h"

namespace Ashvane::Engine {

// Draws what is in front of its object. All cameras use the whole screen; younger ones are drawn on top.
class Camera : public Component {
public:
    Camera();

    float FieldOfView = 60;        // vertical, in degrees
    void Zoom(float fieldOfView);  // replaces FieldOfView for this frame only
    // Wider on a screen narrower than 4:3: it shows as much from left to right as at 4:3, and more above and below.
    float ShownFieldOfView() const;
    bool Orthographic = false;  // no perspective: the picture is as high as a canvas, in world units
    Engine::Layers Layers;      // layers that it draws: by default all except the UI

    // The height of the UI's canvas: 1080 units, or more on a screen narrower than 4:3, where the canvas stays 1440
    // units wide.
    static float CanvasHeight();

    Vector3 WorldToScreen(Vector3 position) const;    // x, y in pixels; z distance in front, negative behind
    Vector3 WorldToViewport(Vector3 position) const;  // x, y from 0 to 1

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    float m_Zoom = 0;
    int m_ZoomedIn = -1;  // the frame for which Zoom was called
};

}  // namespace Ashvane::Engine
