#pragma once

#include <memory>

#include "abilities/Fwd.h"
#include "actors/Fwd.h"
#include "core/Fwd.h"
#include "engine/animation/Fwd.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/data/Describe.h"
#include "engine/loop/Routine.h"
#include "engine/render/Fwd.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// How many wishes the hero owns. The icon of a new one flies to it, and once more when the battle screen is back.
class AbilityTipsView : public Engine::Component {
public:
    void Initialize(PlayerActor& localPlayer);  // follows his wishes
    void Dispose();
    void SetCounter();

    void FloatGodWish(Engine::Vector3 position, Engine::Sprite* icon);  // from a place in the world
    void FloatGodWish();                                                // the latest icon, if it hasn't arrived yet

protected:
    void OnEnable() override;

private:
    DESCRIBED(AbilityTipsView);
    void OnWishesChanged(Gameplay::GodWishAbility&) { SetCounter(); }
    static Engine::Routine Arrive(float length);

    // Authored.
    Engine::Ref<Engine::ClipPlayer> m_Animation;  // of the icon that arrives
    Engine::Ref<Engine::Text> m_GodWishCounter;
    Engine::Ref<Engine::RectTransform> m_GodWishFloatingTransform;
    Engine::Ref<Engine::Image> m_GodWishFloatingIcon;
    float m_FlyTime = 0.2f;  // seconds

    std::shared_ptr<Task> m_AnimationTask;
};

}  // namespace Ashvane
