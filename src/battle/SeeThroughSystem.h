#pragma once

#include <limits>
#include <vector>

#include "core/systems/SystemBase.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"

namespace Ashvane {

class ObjectFader;

// Fades the pillars that stand between the camera and whoever fights.
class SeeThroughSystem : public SystemBase {
protected:
    void Start() override;

private:
    void Update();
    void Cast();
    void CastTo(Engine::Vector3 target);

    std::vector<Engine::Ref<ObjectFader>> m_CurHits, m_PrevHits;  // of the present cast and the one before
    float m_ElapseTime = std::numeric_limits<float>::max();       // seconds since that
};

}  // namespace Ashvane
