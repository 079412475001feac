#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// A node's transform relative to its parent.
struct Pose {
    Vector3 Position;
    Quaternion Rotation;
    Vector3 Scale{1, 1, 1};
};

struct ModelNode {
    std::string Name;
    int Parent = -1;  // index of an earlier node; -1: the model's root
    Pose Rest;        // the pose without any clip
    int Mesh = -1;    // index of the mesh at this node, -1: none
    int Skin = -1;    // index of the skin, -1: none. A skinned mesh ignores the node's own pose
};

// Triangles with one material. All lists but Indices are as long as Positions, or empty. Data keeps the file's
// right-handed axes: compared with our world, x is mirrored and triangles have the opposite winding.
struct MeshPart {
    using Bytes = std::array<std::uint8_t, 4>;

    int Material = -1;
    std::vector<Vector3> Positions, Normals;
    std::vector<Bytes> Colors;           // 255 is 1; linear
    std::vector<Bytes> Joints;           // indices into the skin's list
    std::vector<Bytes> Weights;          // 255 is 1
    std::vector<std::uint32_t> Indices;  // three for each triangle
};

struct Mesh {
    std::string Name;
    std::vector<MeshPart> Parts;
};

struct Skin {
    std::vector<int> Joints;            // indices of nodes
    std::vector<Matrix4> InverseBinds;  // one for each joint, in the file's axes like the vertices
};

struct ModelMaterial {
    std::string Name;  // "Body" is lit, "Glow" is unlit
    Color Tint;
    bool Blends = false;  // uses alpha blending
};

// Poses of some nodes over time. Linear between keys; constant before the first and after the last.
struct ModelClip {
    struct Row {  // key times shared by several tracks, so that one search serves them all
        int FirstTime = 0, Count = 0;
    };
    struct Track {
        int Node = 0, Row = 0;
        int FirstValue = 0;  // index of the track's first value; it has one for each time of the row
    };

    std::string Name;
    float Length = 0;  // seconds
    std::vector<float> Times;
    std::vector<Row> Rows;
    std::vector<Track> Positions, Rotations, Scales;  // sorted by row
    std::vector<Vector3> Vectors;                     // values of the Positions and Scales tracks
    // Neighbouring keys are in the same hemisphere, so they can be interpolated directly.
    std::vector<Quaternion> Quaternions;
};

// What a .glb file holds. Nodes, clips and Reach use our world's axes; meshes and skins keep those of the file.
struct ModelData {
    std::vector<ModelNode> Nodes;  // parents before their children
    std::vector<Mesh> Meshes;
    std::vector<Skin> Skins;
    std::vector<ModelMaterial> Materials;
    std::vector<ModelClip> Clips;
    Bounds Reach;  // contains all vertices at all times of all clips, relative to the model's root
};

// A figure or prop, shared by all objects that show it and never changed.
class Model : public Asset, public ModelData {
public:
    void Load(const AssetFile& file, Faults& faults) override;

    int FindNode(std::string_view name) const;               // -1 when there is none
    const ModelClip* FindClip(std::string_view name) const;  // nullptr when there is none
};

// Fills an empty model, on any thread. False when the file is faulty; `mistake` then says why.
[[nodiscard]] bool ReadModel(std::string_view glb, ModelData& into, std::string& mistake);

}  // namespace Ashvane::Engine
