#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "engine/render/Light.h"
#include "engine/render/Shader.h"
#include "engine/scene/References.h"

namespace Ashvane {

// Sets the shader values for a room's lights, the height of its ground and the colour of the shadows.
class MapEnvironmentSetting : public Engine::Component {
public:
    void UpdateSceneSetting() const {
        UpdateLightSetting();
        UpdateShadowSetting();
    }

protected:
    void OnEnable() override { UpdateSceneSetting(); }

private:
    DESCRIBED(MapEnvironmentSetting);

    // One row for each light; the row of a missing light is black.
    void UpdateLightSetting() const {
        Engine::Matrix4 colours, directions;
        int row = 0;
        for (const auto* light : {&m_SceneMainLight, &m_CharacterMainLight, &m_CharacterAdditionalLight}) {
            if (*light) {
                const Engine::Color tint = (*light)->Tint;
                const Engine::Vector3 forward = (*light)->GetTransform().Forward();
                const float colour[] = {tint.r, tint.g, tint.b}, direction[] = {forward.x, forward.y, forward.z};
                for (int i = 0; i < 3; i++) {
                    colours.M[row][i] = colour[i] * (*light)->Intensity;
                    directions.M[row][i] = direction[i];
                }
            }
            row++;
        }
        Engine::Shader::SetGlobal(Engine::NameHash("_CustomLighting"), colours);
        Engine::Shader::SetGlobal(Engine::NameHash("_CustomLightingDir"), directions);
    }
    void UpdateShadowSetting() const {
        Engine::Shader::SetGlobal(Engine::NameHash("_GroundHeight"), m_GroundHeight);
        Engine::Shader::SetGlobal(Engine::NameHash("_PlanarShadowColor"), Engine::ToLinear(m_ShadowColor));
    }

    Engine::Ref<Engine::Light> m_SceneMainLight, m_CharacterMainLight, m_CharacterAdditionalLight;
    float m_GroundHeight = 0;
    Engine::Color m_ShadowColor{0.1f, 0.1f, 0.1f, 1};
};

CONTENT_KIND(Engine::Component, MapEnvironmentSetting);

}  // namespace Ashvane

DESCRIBE(Ashvane::MapEnvironmentSetting, (), m_SceneMainLight, m_CharacterMainLight, m_CharacterAdditionalLight,
         m_GroundHeight, m_ShadowColor);
