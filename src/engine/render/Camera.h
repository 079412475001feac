#pragma once

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"
#include "engine/scene/Layers.h"

namespace Ashvane::Engine {

// Sees what lies ahead of its object. All cameras show the whole screen, later ones on top of earlier ones.
class Camera : public Component {
public:
    Camera();

    float FieldOfView = 60;        // degrees from top to bottom
    void Zoom(float fieldOfView);  // for this frame only
    float ShownFieldOfView() const;
    bool Orthographic = false;  // no perspective: one world unit is one of the canvas's, which is 1080 high
    Engine::Layers Layers;      // what it draws: at first all but the interface

    static constexpr float CanvasHeight = 1080;

    Vector3 WorldToScreen(Vector3 position) const;    // x, y in pixels; z distance in front, negative behind
    Vector3 WorldToViewport(Vector3 position) const;  // x, y from 0 to 1

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    float m_Zoom = 0;
    int m_ZoomedIn = -1;  // frame
};

}  // namespace Ashvane::Engine
