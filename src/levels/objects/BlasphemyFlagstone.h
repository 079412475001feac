#pragma once

#include "data/rows/Flagstone.h"
#include "engine/loop/Routine.h"
#include "levels/GameEvents.h"
#include "levels/objects/RewardObject.h"
#include "levels/run/GodWishDataHandler.h"

namespace Ashvane {

// A god's stone. Using it opens the choice of three wishes. In a challenge room its first use starts the challenge,
// during which it is petrified.
class BlasphemyFlagstone : public RewardObject {
public:
    struct Information {
        Tables::GodType GodType{};
        std::vector<GodWishDataHandler::Offer> Wishes;  // empty until the wishes are drawn
    };

    Engine::Ref<Engine::Renderer> IconMeshRenderer;
    Engine::Ref<Engine::Material> PetrifactionMaterial, DissolveMaterial;
    Information StoneInfo;

    void SetGod(Tables::GodType godType);
    int FlagstoneID() const { return m_CfgData != nullptr ? m_CfgData->ID : 0; }

    void OnTriggered() override;
    void InvokeInteractiveEvent() override;

protected:
    void OnDestroy() override;
    std::vector<Engine::Ref<Engine::Renderer>> DissolvedRenderers() const override {
        return {TargetMeshRenderer, IconMeshRenderer};
    }

private:
    void BeginChallenge();
    void OnLevelRoomCompleted(const GameEvent::LevelCompleted&);
    void Wear(const Engine::Ref<Engine::Material>& material);
    Engine::Routine Turn(float from, float to, bool isStone);

    const Tables::Flagstone* m_CfgData = nullptr;
    float m_StoneTurningDurationTime = 1;  // seconds
};

}  // namespace Ashvane
