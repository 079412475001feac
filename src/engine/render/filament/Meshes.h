#pragma once

#include <map>
#include <utility>
#include <vector>

#include "engine/assets/Model.h"
#include "engine/base/Ref.h"
#include "engine/render/filament/Owned.h"

namespace Ashvane::Engine {

// The triangles of one mesh, all its parts in one buffer, shared by everything that shows it.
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

filament::Box BoxAround(const Bounds& reach);  // never empty, also around a figure without any size

class Meshes {
public:
    explicit Meshes(filament::Engine& engine) : m_Engine(engine) {}

    const DrawnMesh& Of(const Model& model, int mesh);
    const DrawnMesh& HullOf(const Model& model, int mesh);  // with normals that hold together at the corners
    void DropUnused();  // meshes of models that are gone; nothing shows them any more

private:
    using Key = std::pair<int, int>;  // the model's id, and the mesh's index in it

    void Fill(DrawnMesh& drawn, const Model& model, int mesh, bool hull);

    filament::Engine& m_Engine;
    std::map<Key, DrawnMesh> m_Drawn, m_Hulls;
};

}  // namespace Ashvane::Engine
