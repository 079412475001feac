#pragma once

#include <limits>
#include <vector>

#include "core/systems/SystemBase.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"

namespace Ashvane {

class ObjectFader;

// Fades pillars that hide the hero, a monster or a `SeeThroughTarget` from the camera.
class SeeThroughSystem : public SystemBase {
protected:
    void Start() override;

private:
    void Update();
    void Cast();
    void CastTo(Engine::Vector3 target);

    // Faders that the present cast and the previous one hit.
    std::vector<Engine::Ref<ObjectFader>> m_CurHits, m_PrevHits;
    float m_ElapseTime = std::numeric_limits<float>::max();  // seconds since the last cast
};

}  // namespace Ashvane
