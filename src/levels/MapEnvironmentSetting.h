#pragma once

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/data/Describe.h"
#include "engine/render/Light.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Sets the shader values for a room's lights, the height of its ground and the colour of the shadows.
class MapEnvironmentSetting : public Engine::Component {
public:
    void UpdateSceneSetting() const;

    // For tools that check rooms. A room may do without the additional light.
    bool HaveMainLight() const { return m_SceneMainLight && m_CharacterMainLight; }
    bool CheckAllLights() const { return true; }

protected:
    void OnEnable() override { UpdateSceneSetting(); }

private:
    DESCRIBED(MapEnvironmentSetting);

    void UpdateLightSetting() const;
    void UpdateShadowSetting() const;

    Engine::Ref<Engine::Light> m_SceneMainLight, m_CharacterMainLight, m_CharacterAdditionalLight;
    float m_GroundHeight = 0;
    Engine::Color m_ShadowColor{0.1f, 0.1f, 0.1f, 1};
};

}  // namespace Ashvane
