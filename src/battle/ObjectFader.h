#pragma once

#include <vector>

#include "engine/base/Ref.h"
#include "engine/data/Describe.h"
#include "engine/render/Fwd.h"
#include "engine/render/Material.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Makes its object see-through while it stands before somebody, by other materials in the same slots.
class ObjectFader : public Engine::Component {
public:
    void Fade(bool beFade);

protected:
    void OnWake() override;

private:
    DESCRIBED(ObjectFader);
    using Materials = std::vector<Engine::Ref<Engine::Material>>;

    Materials m_NormalMaterials, m_FadeMaterials;  // one for each other

    Engine::Ref<Engine::Renderer> m_Renderer;  // none: it never fades
    Materials m_Materials;                     // the renderer's
    std::vector<int> m_Slots;                  // in which each normal material is; -1: in none
};

}  // namespace Ashvane
