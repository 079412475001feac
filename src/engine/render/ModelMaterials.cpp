#include "engine/render/ModelMaterials.h"

#include "engine/base/Text.h"
#include "engine/render/Shader.h"

namespace Ashvane::Engine {

Material& ModelMaterials::Of(const Model& model, std::size_t slot) {
    std::vector<std::unique_ptr<Material>>& materials = m_Made[model.InstanceId()];
    while (materials.size() < model.Materials.size()) {
        const ModelMaterial& source = model.Materials[materials.size()];
        Material& made = *materials.emplace_back(std::make_unique<Material>());
        made.Name = source.Name;
        made.Lit = source.Name != "Glow";
        made.Fades = source.Blends;
        made.Set(NameHash("_Tint"), ToSrgb(source.Tint));
    }
    return *materials[slot];
}

}  // namespace Ashvane::Engine
