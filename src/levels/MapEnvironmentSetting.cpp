/*
 * Packs the lights of a room into two global matrices and passes them to the shaders with the
 * ground height and the shadow colour. This happens when the component is enabled. The values are
 * copies, so a light that changes later needs another call of UpdateSceneSetting.
 */
#include "levels/MapEnvironmentSetting.h"

#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "engine/render/Shader.h"
#include "engine/scene/References.h"

DESCRIBE(Ashvane::MapEnvironmentSetting, (), m_SceneMainLight, m_CharacterMainLight, m_CharacterAdditionalLight,
         m_GroundHeight, m_ShadowColor);

namespace Ashvane {

CONTENT_KIND(Engine::Component, MapEnvironmentSetting);

void MapEnvironmentSetting::UpdateSceneSetting() const {
    UpdateLightSetting();
    UpdateShadowSetting();
}

// One row for each light; the row of a missing light is black.
void MapEnvironmentSetting::UpdateLightSetting() const {
    Engine::Matrix4 colours, directions;
    int row = 0;
    // The order fixes the rows: 0 for the scene, 1 and 2 for the characters' main and additional
    // light.
    for (const auto* light : {&m_SceneMainLight, &m_CharacterMainLight, &m_CharacterAdditionalLight}) {
        if (*light) {
            const Engine::Color tint = (*light)->Tint;
            const Engine::Vector3 forward = (*light)->GetTransform().Forward();
            const float colour[] = {tint.r, tint.g, tint.b}, direction[] = {forward.x, forward.y, forward.z};
            for (int i = 0; i < 3; i++) {
                // Intensity is folded into the colour: a tint of 0.5 at intensity 2 is stored as
                // 1.
                colours.M[row][i] = colour[i] * (*light)->Intensity;
                directions.M[row][i] = direction[i];
            }
        }
        // Counts a missing light too; otherwise the later lights would move up into its row.
        row++;
    }
    Engine::Shader::SetGlobal(Engine::NameHash("_CustomLighting"), colours);
    Engine::Shader::SetGlobal(Engine::NameHash("_CustomLightingDir"), directions);
}

void MapEnvironmentSetting::UpdateShadowSetting() const {
    Engine::Shader::SetGlobal(Engine::NameHash("_GroundHeight"), m_GroundHeight);
    // Has no effect: no shader of the game reads it.
    Engine::Shader::SetGlobal(Engine::NameHash("_PlanarShadowColor"), Engine::ToLinear(m_ShadowColor));
}

}  // namespace Ashvane
