#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/LiveList.h"

namespace Ashvane {

// Marks an object that no pillar or arch may hide from the player, such as a reward.
class SeeThroughTarget : public Engine::Component {
protected:
    void OnEnable() override { Engine::LiveList<SeeThroughTarget>::Enter(*this); }
    void OnDisable() override { Engine::LiveList<SeeThroughTarget>::Leave(*this); }
};

}  // namespace Ashvane
