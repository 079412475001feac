/*
 * Builds materials from a model's own data when they are first asked for, and then hands out the
 * same ones again, so a change to one shows on everything that uses it.
 */
#include "engine/render/ModelMaterials.h"

#include "engine/base/Text.h"
#include "engine/render/Shader.h"

namespace Ashvane::Engine {

Material& ModelMaterials::Of(const Model& model, std::size_t slot) {
    const auto [entry, isNew] = m_Made.try_emplace(model.InstanceId(), Made{&model, {}});
    // Entries of models that are gone are removed only when a new model comes. Erasing them leaves
    // `entry` valid, as its own model is alive.
    if (isNew) std::erase_if(m_Made, [](const auto& made) { return !made.second.Source; });
    std::vector<std::unique_ptr<Material>>& materials = entry->second.Materials;
    while (materials.size() < model.Materials.size()) {
        const ModelMaterial& source = model.Materials[materials.size()];
        Material& made = *materials.emplace_back(std::make_unique<Material>());
        made.Name = source.Name;
        made.Lit = source.Name != "Glow";
        made.Fades = source.Blends;
        // Stored as sRGB, because Look converts it back to linear.
        made.Set(NameHash("_Tint"), ToSrgb(source.Tint));
    }
    return *materials[slot];
}

}  // namespace Ashvane::Engine
