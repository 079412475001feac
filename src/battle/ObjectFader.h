#pragma once

#include <vector>

#include "engine/base/Ref.h"
#include "engine/data/Describe.h"
#include "engine/render/Fwd.h"
#include "engine/render/Material.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Makes its object transparent while it hides something from the camera, by exchanging its materials.
class ObjectFader : public Engine::Component {
public:
    void Fade(bool beFade);

protected:
    void OnWake() override;

private:
    DESCRIBED(ObjectFader);
    using Materials = std::vector<Engine::Ref<Engine::Material>>;

    Materials m_NormalMaterials, m_FadeMaterials;  // in pairs

    Engine::Ref<Engine::Renderer> m_Renderer;  // none when the object can't fade
    Materials m_Materials;                     // all materials of the renderer
    std::vector<int> m_Slots;                  // the renderer's slot of each normal material; -1 when it has none
};

}  // namespace Ashvane
