#pragma once

#include <algorithm>
#include <vector>

#include "engine/assets/Model.h"
#include "engine/base/Maths.h"
#include "engine/render/DrawList.h"
#include "engine/render/PostEffects.h"

namespace Ashvane::Engine {

// The data of one frame for render devices, in our world's axes. Gathered anew each frame. Colours are linear.

// The material values that the shaders use.
struct Surface {
    enum class Kind { Solid, Fading, Dissolving };

    Kind Way = Kind::Solid;
    bool Lit = true;
    Color Tint;
    Color Warning{1, 1, 1, 0};  // alpha: how far it covers the surface's own colour
    Vector4 SpeedLine;          // x, y, z: the side that faces this direction is stretched along it, by w metres
    Color Outline{0, 0, 0, 0};  // black: no outline; alpha: the share of its full width
    float Dissolved = 0;        // from 0 (whole) to 1 (invisible)
    float Stone = 0;            // the share of the height, from the top, that is stone
    bool Covers = false;        // a fading surface hides its figure's parts behind it, as a solid one does
    Vector4 Opening;  // a fading surface that hides this point from the camera is more transparent there; w 1: fully
    bool operator==(const Surface&) const = default;
};

// A directional light.
struct SunLight {
    Vector3 Direction{0, -1, 0};
    Color Light{0, 0, 0, 0};
    bool operator==(const SunLight&) const = default;
};

struct LampLight {
    Vector3 Position;
    Color Light{0, 0, 0, 0};
    float Range = 1;  // the distance at which the light ends
    bool operator==(const LampLight&) const = default;
};

// The model that one renderer shows.
struct Figure {
    int Id = 0;  // instance id of the renderer
    const Model* Shape = nullptr;
    int Mesh = 0;
    Matrix4 World;
    std::vector<Matrix4> Bones;     // for skinned meshes: the matrix of each joint, relative to World
    std::vector<Surface> Surfaces;  // one for each material of the model
    int Layer = 0;
    bool OwnLight = false;         // lit by the character lights, so that characters stay readable in the shade
    bool SeeThrough = false;       // shows the silhouettes of figures that it hides
    Color Silhouette{0, 0, 0, 0};  // black: none
};

// Whether the figure is a character's body. They have a dark line around them.
inline bool IsCharacterBody(const Figure& figure) { return figure.OwnLight && !figure.Bones.empty(); }

// Whether the figure is in the room. Figures that screens show stand on stages far above the rooms.
inline bool StandsInRoom(const Figure& figure, float ground) { return figure.World.M[1][3] < ground + 50; }

// Whether a surface of the figure is opaque enough for a shadow.
inline bool BlocksLight(const Figure& figure, float leastOpacity = 0.5f) {
    return std::ranges::any_of(figure.Surfaces,
                               [&](const Surface& look) { return look.Lit && look.Tint.a > leastOpacity; });
}

// Whether the figure casts a shadow on a floor at this height.
inline bool CastsShadow(const Figure& figure, float ground) {
    return StandsInRoom(figure, ground) && BlocksLight(figure);
}

struct CameraView {
    Vector3 Position;
    Quaternion Rotation;
    float FieldOfView = 60;  // vertical, in degrees; 0: no perspective
    float Height = 10;       // without perspective: height of the view in world units
    int Layers = -1;         // mask
    DrawList Backdrop;       // in pixels; covers the picture of earlier cameras
};

struct FrameData {
    int Width = 0, Height = 0;        // pixels
    std::vector<CameraView> Cameras;  // later ones are drawn on top
    std::vector<Figure> Figures;
    SunLight SceneSun, CharacterSun, CharacterFill;
    std::vector<LampLight> Lamps;
    float Ground = 0;  // y of the floor
    Color Background;
    PostEffects Effects;
    DrawList World;    // particles, trails and graphics in the room
    DrawList Overlay;  // the UI, then the debug windows
};

}  // namespace Ashvane::Engine
