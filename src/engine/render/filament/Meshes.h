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

class Meshes {
public:
    explicit Meshes(filament::Engine& engine) : m_Engine(engine) {}

    const DrawnMesh& Of(const Model& model, int mesh);
    void DropUnused();  // meshes of models that are gone; nothing shows them any more

private:
    filament::Engine& m_Engine;
    std::map<std::pair<int, int>, DrawnMesh> m_Drawn;  // by the model's id and the mesh's place in it
};

}  // namespace Ashvane::Engine
