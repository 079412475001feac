#pragma once

#include <span>

#include "core/Fwd.h"
#include "engine/loop/Routine.h"
#include "engine/render/Renderer.h"
#include "levels/objects/InteractiveObject.h"
#include "screens/PositionNotifier.h"

namespace Ashvane {

// A reward that opens a screen to choose from. The screen ends it and tells the room; until then it stays.
class RewardObject : public InteractiveObject {
public:
    Engine::Ref<Engine::Renderer> TargetMeshRenderer;

    void Dissolve();  // once a choice is made
    void GiveUp();    // there is nothing to choose from: it counts as taken, and the player has his control back

    ObjectType GetObjectType() const override { return ObjectType::Operation; }
    bool IsDestroyWhenInteractive() const override { return false; }
    bool IsLevelReward() const override { return true; }

protected:
    void OnStart() override;
    virtual std::vector<Engine::Ref<Engine::Renderer>> DissolvedRenderers() const { return {TargetMeshRenderer}; }
};

}  // namespace Ashvane
