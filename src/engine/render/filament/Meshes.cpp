/*
 * Converts model meshes into Filament vertex and index buffers and caches them by model id and
 * mesh index. Of and HullOf build an entry on its first request through Fill, which joins all
 * parts of the mesh into shared buffers and remembers each part's range of indices. Hulls differ
 * only in their normals, which Smoothed combines by position before PackNormals encodes them.
 * DropUnused ends an entry once its model is gone.
 */
#include "engine/render/filament/Meshes.h"

#include <filament/Box.h>
#include <filament/Engine.h>
#include <filament/IndexBuffer.h>
#include <filament/VertexBuffer.h>
#include <math/vec4.h>

#include <algorithm>
#include <array>
#include <cstring>

#include "engine/render/filament/Border.h"
#include "engine/render/filament/Upload.h"

namespace Ashvane::Engine {

namespace {

using filament::VertexAttribute;
using Type = filament::VertexBuffer::AttributeType;

// A normal as a quaternion, the form that Filament requires.
struct PackedTurn {
    std::int16_t Parts[4];
};

std::vector<PackedTurn> PackNormals(const std::vector<Vector3>& normals) {
    // The cast below reads the normals in place, which needs both types to have the same size.
    static_assert(sizeof(Vector3) == sizeof(filament::math::float3));
    std::vector<PackedTurn> turns(normals.size());
    filament::VertexBuffer::QuatTangentContext job{};
    job.quatType = filament::VertexBuffer::SHORT4;
    job.quatCount = normals.size();
    job.outBuffer = turns.data();
    job.outStride = sizeof(PackedTurn);
    job.normals = reinterpret_cast<const filament::math::float3*>(normals.data());
    job.normalsStride = sizeof(Vector3);
    filament::VertexBuffer::populateTangentQuaternions(job);
    return turns;
}

// Joins a list of all parts. For parts that don't have the list, uses `missing`.
template <class T> std::vector<T> Joined(const Mesh& mesh, std::vector<T> MeshPart::* list, T missing) {
    std::vector<T> all;
    for (const MeshPart& part : mesh.Parts) {
        // Pads or cuts the list to the part's vertex count, so that entry i of a joined list
        // belongs to vertex i. A part with 4 positions and no colours adds `missing` 4 times.
        const std::size_t end = all.size() + part.Positions.size();
        all.insert(all.end(), (part.*list).begin(), (part.*list).end());
        all.resize(end, missing);
    }
    return all;
}

// Flat-shaded meshes have separate vertices for each face. Gives all vertices at the same position their mean normal.
// Where opposite faces cancel each other out, as in a cape, the normal points out of the edge.
std::vector<Vector3> Smoothed(const Mesh& mesh, const std::vector<Vector3>& positions, std::vector<Vector3> normals) {
    struct Corner {
        Vector3 Normals, Outward;  // sums of all vertices there
    };
    // Keyed by exact coordinates: vertices that differ by the slightest rounding stay separate
    // corners.
    std::map<std::array<float, 3>, Corner> corners;
    const auto at = [&](std::size_t i) -> Corner& { return corners[{positions[i].x, positions[i].y, positions[i].z}]; };
    for (std::size_t i = 0; i < positions.size(); i++) at(i).Normals += normals[i];
    std::size_t first = 0;
    for (const MeshPart& part : mesh.Parts) {
        for (std::size_t i = 0; i + 2 < part.Indices.size(); i += 3) {
            // Indices count from the part's own first vertex, while the joined positions need the
            // offset of the parts before it.
            const std::array triangle{first + part.Indices[i], first + part.Indices[i + 1],
                                      first + part.Indices[i + 2]};
            const Vector3 middle =
                (positions[triangle[0]] + positions[triangle[1]] + positions[triangle[2]]) * (1 / 3.0f);
            for (const std::size_t each : triangle) at(each).Outward += positions[each] - middle;
        }
        first += part.Positions.size();
    }
    for (std::size_t i = 0; i < positions.size(); i++) {
        const Corner& corner = at(i);
        // Three faces of a cube add up to (1, 1, 1), length 1.73, and give the diagonal. Normals
        // (0, 0, 1) and (0, 0, -1) add up to 0, which has no direction, so the outward sum steps
        // in.
        normals[i] = Normalize(Length(corner.Normals) > 0.1f ? corner.Normals : corner.Outward);
    }
    return normals;
}

// Takes the first skinned node that shows the mesh. With 0, the mesh gets no bone attributes.
int BonesOf(const Model& model, int mesh) {
    for (const ModelNode& node : model.Nodes) {
        if (node.Mesh == mesh && node.Skin >= 0) return int(model.Skins[std::size_t(node.Skin)].Joints.size());
    }
    return 0;
}

Owned<filament::VertexBuffer> MakeVertices(filament::Engine& engine, const Mesh& mesh, bool skinned, bool hull) {
    using Bytes = MeshPart::Bytes;
    std::vector<Vector3> positions = Joined(mesh, &MeshPart::Positions, Vector3{});
    filament::VertexBuffer::Builder builder;
    builder.vertexCount(std::uint32_t(positions.size()))
        .bufferCount(skinned ? 5 : 3)
        .attribute(VertexAttribute::POSITION, 0, Type::FLOAT3)
        .attribute(VertexAttribute::TANGENTS, 1, Type::SHORT4)
        .normalized(VertexAttribute::TANGENTS)
        .attribute(VertexAttribute::COLOR, 2, Type::UBYTE4)
        .normalized(VertexAttribute::COLOR);
    if (skinned) {
        // Indices stay whole numbers, while weights are normalized, so that 255 becomes 1.
        builder.attribute(VertexAttribute::BONE_INDICES, 3, Type::UBYTE4)
            .attribute(VertexAttribute::BONE_WEIGHTS, 4, Type::UBYTE4)
            .normalized(VertexAttribute::BONE_WEIGHTS);
    }
    std::vector<Vector3> normals = Joined(mesh, &MeshPart::Normals, Vector3{0, 1, 0});
    if (hull) normals = Smoothed(mesh, positions, std::move(normals));
    Owned<filament::VertexBuffer> vertices(builder.build(engine), {&engine});
    const auto fill = [&](std::uint8_t slot, auto list) {
        vertices->setBufferAt(engine, slot, Upload<filament::backend::BufferDescriptor>(std::move(list)));
    };
    // Moves the positions away, so it has to come after Smoothed, which still reads them.
    fill(0, std::move(positions));
    fill(1, PackNormals(normals));
    fill(2, Joined(mesh, &MeshPart::Colors, Bytes{255, 255, 255, 255}));
    if (skinned) {
        fill(3, Joined(mesh, &MeshPart::Joints, Bytes{}));
        // With the default joints of 0, the default weights tie a vertex wholly to the first bone.
        fill(4, Joined(mesh, &MeshPart::Weights, Bytes{255, 0, 0, 0}));
    }
    return vertices;
}

}  // namespace

// Extents are half sizes and have no sign to mirror. A flat figure with a half height of 0 gets
// 0.001.
filament::Box BoxAround(const Bounds& reach) {
    constexpr float Least = 0.001f;
    const Vector3 center = Mirrored(reach.Center), half = reach.Extents;
    return {{center.x, center.y, center.z},
            {std::max(half.x, Least), std::max(half.y, Least), std::max(half.z, Least)}};
}

const DrawnMesh& Meshes::Of(const Model& model, int mesh) {
    // A new key inserts an empty entry, recognised by its missing vertex buffer. References stay
    // valid as other entries come and go, since std::map doesn't move its elements.
    DrawnMesh& drawn = m_Drawn[{model.InstanceId(), mesh}];
    if (!drawn.Vertices) Fill(drawn, model, mesh, false);
    return drawn;
}

const DrawnMesh& Meshes::HullOf(const Model& model, int mesh) {
    DrawnMesh& drawn = m_Hulls[{model.InstanceId(), mesh}];
    if (!drawn.Vertices) Fill(drawn, model, mesh, true);
    return drawn;
}

void Meshes::Fill(DrawnMesh& drawn, const Model& model, int meshIndex, bool hull) {
    const Mesh& mesh = model.Meshes[std::size_t(meshIndex)];
    drawn.Shape = &model;
    drawn.BoneCount = BonesOf(model, meshIndex);
    drawn.Vertices = MakeVertices(m_Engine, mesh, drawn.BoneCount > 0, hull);
    std::vector<std::uint32_t> indices;
    for (const MeshPart& part : mesh.Parts) {
        drawn.Parts.push_back({part.Material, int(indices.size()), int(part.Indices.size())});
        // VertexCount still holds the total of the earlier parts here: after a part with 4
        // vertices, index 0 of the next becomes 4. It may grow only after this loop.
        for (const std::uint32_t index : part.Indices) indices.push_back(index + std::uint32_t(drawn.VertexCount));
        drawn.VertexCount += int(part.Positions.size());
    }
    using Index = filament::IndexBuffer;
    drawn.Indices = {
        Index::Builder().indexCount(std::uint32_t(indices.size())).bufferType(Index::IndexType::UINT).build(m_Engine),
        {&m_Engine}};
    drawn.Indices->setBuffer(m_Engine, Upload<filament::backend::BufferDescriptor>(std::move(indices)));
}

// Pointers from Of and HullOf to the erased entries dangle afterwards, so their holders must let
// go of them first.
void Meshes::DropUnused() {
    const auto unused = [](const auto& entry) { return !entry.second.Shape; };
    std::erase_if(m_Drawn, unused);
    std::erase_if(m_Hulls, unused);
}

}  // namespace Ashvane::Engine
