#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/assets/Model.h"
#include "engine/base/Ref.h"
#include "engine/render/Material.h"

namespace Ashvane::Engine {

// The models' own materials, for renderers without authored ones. Shared by all renderers of a model.
class ModelMaterials {
public:
    Material& Of(const Model& model, std::size_t slot);

private:
    struct Made {
        Ref<const Model> Source;
        std::vector<std::unique_ptr<Material>> Materials;  // as long as the model is loaded
    };

    std::map<int, Made> m_Made;  // by the model's id
};

}  // namespace Ashvane::Engine
