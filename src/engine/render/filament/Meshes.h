#pragma once

#include <map>
#include <utility>
#include <vector>

#include "engine/assets/Model.h"
#include "engine/base/Ref.h"
#include "engine/render/filament/Owned.h"

namespace Ashvane::Engine {

// The triangles of one mesh, all its parts in one buffer, shared by all figures that show it.
struct DrawnMesh {
    struct Part {
        int Material = 0, FirstIndex = 0, IndexCount = 0;
    };
    Ref<const Model> Shape;
    Owned<filament::VertexBuffer> Vertices;
    Owned<filament::IndexBuffer> Indices;
    std::vector<Part> Parts;
    int VertexCount = 0;
    int BoneCount = 0;
};

filament::Box BoxAround(const Bounds& reach);  // never empty, even for a figure of size 0

class Meshes {
public:
    explicit Meshes(filament::Engine& engine) : m_Engine(engine) {}

    const DrawnMesh& Of(const Model& model, int mesh);
    // The mesh for outlines: with smooth normals, so that the outline has no gaps at edges.
    const DrawnMesh& HullOf(const Model& model, int mesh);
    void DropUnused();  // deletes meshes of models that were unloaded

private:
    using Key = std::pair<int, int>;  // id of the model, and index of the mesh in it

    void Fill(DrawnMesh& drawn, const Model& model, int mesh, bool hull);

    filament::Engine& m_Engine;
    std::map<Key, DrawnMesh> m_Drawn, m_Hulls;
};

}  // namespace Ashvane::Engine
