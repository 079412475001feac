/*
 * Gives a mesh collider its query shape: the triangles of one model node with the scale worked
 * into their corners, placed by the object's position and rotation. ReadShape builds the surface
 * through TrianglesOf and ToModel and keeps it until the node's name or the scale differs from
 * what it was built for. A failed lookup is kept the same way, as a surface without triangles, so
 * its error isn't logged again at the next read.
 */
#include "engine/physics/MeshCollider.h"

#include <utility>

#include "engine/assets/Model.h"
#include "engine/assets/ShowsModel.h"
#include "engine/base/Log.h"
#include "engine/physics/Shape.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

namespace {

// Each parent's matrix goes on the left, so a corner passes through the node's own pose first and
// the root's last. A negative index ends the walk.
Matrix4 ToModel(const Model& model, int node) {
    Matrix4 matrix = Identity4();
    for (; node >= 0; node = model.Nodes[node].Parent) {
        const Pose& rest = model.Nodes[node].Rest;
        matrix = FromPose(rest.Position, rest.Rotation, rest.Scale) * matrix;
    }
    return matrix;
}

// Meshes keep the axes of their file. Mirroring x to convert them reverses the winding of each triangle, so two corners
// are swapped. A negative scale reverses it again.
std::vector<Triangle> TrianglesOf(const Model& model, int node, Vector3 scale) {
    std::vector<Triangle> triangles;
    const Matrix4 matrix = FromPose({}, {}, scale) * ToModel(model, node);
    const bool mirrored = scale.x * scale.y * scale.z < 0;
    for (const MeshPart& part : model.Meshes[model.Nodes[node].Mesh].Parts) {
        const auto corner = [&](std::size_t index) {
            const Vector3 point = part.Positions[part.Indices[index]];
            return TransformPoint(matrix, {-point.x, point.y, point.z});
        };
        // The condition drops an incomplete triangle at the end: 7 indices give the triangles at 0
        // and 3, then 6 + 2 < 7 fails.
        for (std::size_t i = 0; i + 2 < part.Indices.size(); i += 3) {
            triangles.push_back({corner(i), corner(i + 2), corner(i + 1)});
            if (mirrored) std::swap(triangles.back()[1], triangles.back()[2]);
        }
    }
    return triangles;
}

}  // namespace

Shape MeshCollider::ReadShape() const {
    const Vector3 scale = GetTransform().WorldScale();
    if (m_Surface == nullptr || m_Read != Node || !(scale == m_Scale)) {
        const auto* const shows = Object().Get<ShowsModel>();
        const Model* const model = shows != nullptr ? shows->ShownModel() : nullptr;
        const int node = model != nullptr ? model->FindNode(Node) : -1;
        const bool found = node >= 0 && model->Nodes[node].Mesh >= 0;
        if (!found) {
            Log::Write(LogLevel::Error,
                       fmt::format("\"{}\": its model has no mesh \"{}\" to collide with", Object().Name, Node));
        }
        // Makes a new mesh instead of changing the old one, because shapes handed out earlier may
        // still share that one.
        m_Surface = std::make_shared<TriangleMesh>(found ? TrianglesOf(*model, node, scale) : std::vector<Triangle>());
        m_Scale = scale;
        m_Read = Node;
    }
    return {{.Center = GetTransform().Position(), .Axes = AxesOf(GetTransform().Rotation())}, m_Surface};
}

}  // namespace Ashvane::Engine
