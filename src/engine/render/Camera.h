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
    float ShownFieldOfView() const;
    bool Orthographic = false;  // no perspective: the picture is 1080 world units high, like a canvas
    Engine::Layers Layers;      // layers that it draws: by default all except the UI

    static constexpr float CanvasHeight = 1080;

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
