#pragma once

#include <algorithm>
#include <vector>

#include "engine/assets/Model.h"
#include "engine/base/Maths.h"
#include "engine/render/DrawList.h"
#include "engine/render/PostEffects.h"

namespace Ashvane::Engine {

// One frame as the devices get it: plain data in our world's axes, worked out anew each time. Colours are linear.

// A material's values, as far as our shaders know them.
struct Surface {
    enum class Kind { Solid, Fading, Dissolving };

    Kind Way = Kind::Solid;
    bool Lit = true;
    Color Tint;
    Color Warning{1, 1, 1, 0};  // alpha: how much of it covers the surface
    Vector4 SpeedLine;          // the side that faces this direction is drawn out by w metres
    Color Outline{0, 0, 0, 0};  // black: none
    float Dissolved = 0;        // 0: whole, 1: gone
    float Stone = 0;            // how much of the height, from the top, is turned to stone
    Vector4 Opening;            // w 1: what fades is gone altogether where it hides this place
    bool operator==(const Surface&) const = default;
};

// Shines everywhere the same way.
struct SunLight {
    Vector3 Direction{0, -1, 0};
    Color Light{0, 0, 0, 0};
    bool operator==(const SunLight&) const = default;
};

struct LampLight {
    Vector3 Position;
    Color Light{0, 0, 0, 0};
    float Range = 1;  // nothing is lit beyond
    bool operator==(const LampLight&) const = default;
};

// What one renderer shows.
struct Figure {
    int Id = 0;  // the renderer's: the same from frame to frame
    const Model* Shape = nullptr;
    int Mesh = 0;
    Matrix4 World;
    std::vector<Matrix4> Bones;     // for skinned meshes: each joint's matrix relative to World
    std::vector<Surface> Surfaces;  // by the model's materials
    int Layer = 0;
    bool OwnLight = false;  // characters have lights of their own and stay readable in the shade
};

// Stages for single figures stand far above the rooms.
inline bool StandsInRoom(const Figure& figure, float ground) { return figure.World.M[1][3] < ground + 50; }

// On a floor at this height.
inline bool CastsShadow(const Figure& figure, float ground) {
    return StandsInRoom(figure, ground) &&
           std::ranges::any_of(figure.Surfaces, [](const Surface& look) { return look.Lit && look.Tint.a > 0.5f; });
}

struct CameraView {
    Vector3 Position;
    Quaternion Rotation;
    float FieldOfView = 60;  // degrees from top to bottom; 0: no perspective
    float Height = 10;       // without perspective: world units from top to bottom
    int Layers = -1;         // bits
    DrawList Backdrop;       // in pixels; hides what the cameras before have shown
};

struct FrameData {
    int Width = 0, Height = 0;        // pixels
    std::vector<CameraView> Cameras;  // the later ones on top
    std::vector<Figure> Figures;
    SunLight SceneSun, CharacterSun, CharacterFill;
    std::vector<LampLight> Lamps;
    float Ground = 0;  // height of the floor
    Color Background;
    PostEffects Effects;
    DrawList World;    // particles, trails, pictures that stand in the room
    DrawList Overlay;  // interface, then console
};

}  // namespace Ashvane::Engine
