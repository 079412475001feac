#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// Where a node stands relative to its parent.
struct Pose {
    Vector3 Position;
    Quaternion Rotation;
    Vector3 Scale{1, 1, 1};
};

struct ModelNode {
    std::string Name;
    int Parent = -1;  // an earlier node; -1: the model's own root
    Pose Rest;        // as it was modelled, before any clip
    int Mesh = -1;    // shown here, -1: none
    int Skin = -1;    // its vertices follow joints; where this node stands doesn't matter then
};

// What is drawn with one material. All lists but Indices are as long as Positions, or empty.
// Everything in it stays as the file has it: x is mirrored, and triangles turn the other way than in our world.
struct MeshPart {
    using Bytes = std::array<std::uint8_t, 4>;

    int Material = -1;
    std::vector<Vector3> Positions, Normals;
    std::vector<Bytes> Colors;           // 255 is 1; linear
    std::vector<Bytes> Joints;           // indices into the skin's list
    std::vector<Bytes> Weights;          // 255 is 1
    std::vector<std::uint32_t> Indices;  // three a triangle
};

struct Mesh {
    std::string Name;
    std::vector<MeshPart> Parts;
};

struct Skin {
    std::vector<int> Joints;            // nodes
    std::vector<Matrix4> InverseBinds;  // as long; as the file has them, like the vertices
};

struct ModelMaterial {
    std::string Name;  // "Body" is lit, "Glow" is not
    Color Tint;
    bool Blends = false;  // alpha counts
};

// Places of some nodes over time. Values run straight from key to key; the outermost keys hold beyond their times.
struct ModelClip {
    struct Row {  // times that several tracks share, so that one search serves them all
        int FirstTime = 0, Count = 0;
    };
    struct Track {
        int Node = 0, Row = 0;
        int FirstValue = 0;  // as many values as the row has times
    };

    std::string Name;
    float Length = 0;  // seconds
    std::vector<float> Times;
    std::vector<Row> Rows;
    std::vector<Track> Positions, Rotations, Scales;  // by row
    std::vector<Vector3> Vectors;                     // values of positions and scales
    std::vector<Quaternion> Quaternions;  // neighbours never lie on opposite sides, so they can be mixed as they are
};

// A figure or prop as it was made, read from its .glb once, shared by all that show it and never changed.
// Nodes, clips and Reach are in our world's axes; only meshes and skins keep those of the file.
class Model : public Asset {
public:
    void Load(const AssetFile& file, Faults& faults) override;

    std::vector<ModelNode> Nodes;  // parents before their children
    std::vector<Mesh> Meshes;
    std::vector<Skin> Skins;
    std::vector<ModelMaterial> Materials;
    std::vector<ModelClip> Clips;
    Bounds Reach;  // holds every vertex in every moment of every clip, relative to the model's root

    int FindNode(std::string_view name) const;               // -1 when there is none
    const ModelClip* FindClip(std::string_view name) const;  // nullptr when there is none
};

// Fills an empty model. False when the bytes are no sound one; the mistake then says what is wrong.
[[nodiscard]] bool ReadModel(std::string_view glb, Model& into, std::string& mistake);

}  // namespace Ashvane::Engine
