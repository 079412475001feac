#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/assets/Model.h"
#include "engine/render/Material.h"

namespace Ashvane::Engine {

// The materials that models bring along, for those whose renderer names no others. Shared by all that show the model.
class ModelMaterials {
public:
    Material& Of(const Model& model, std::size_t slot);

private:
    std::map<int, std::vector<std::unique_ptr<Material>>> m_Made;  // by the model's id
};

}  // namespace Ashvane::Engine
