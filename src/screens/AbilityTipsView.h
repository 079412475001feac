#pragma once

#include <memory>

#include "abilities/Fwd.h"
#include "actors/Fwd.h"
#include "core/Fwd.h"
#include "engine/animation/Fwd.h"
#include "engine/base/ListenerGroup.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/data/Describe.h"
#include "engine/loop/Routine.h"
#include "engine/render/Fwd.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// Shows how many wishes the hero owns. The icon of a new wish flies to the number, and once more when the battle screen
// returns.
class AbilityTipsView : public Engine::Component {
public:
    void Initialize(PlayerActor& localPlayer);  // follows the hero's wishes
    void Dispose();
    void SetCounter();

    // Lets an icon fly from a position in the world to the number.
    void FloatGodWish(Engine::Vector3 position, Engine::Sprite* icon);
    void FloatGodWish();  // repeats the flight of the latest icon once

protected:
    void OnEnable() override;

private:
    DESCRIBED(AbilityTipsView);
    void OnWishesChanged(Gameplay::GodWishAbility&) { SetCounter(); }
    static Engine::Routine Arrive(float length);

    // Set in content files.
    Engine::Ref<Engine::ClipPlayer> m_Animation;  // animation of the icon on the battle screen
    Engine::Ref<Engine::Text> m_GodWishCounter;
    Engine::Ref<Engine::RectTransform> m_GodWishFloatingTransform;
    Engine::Ref<Engine::Image> m_GodWishFloatingIcon;
    float m_FlyTime = 0.2f;  // seconds

    std::shared_ptr<Task> m_AnimationTask;
    Engine::ListenerGroup m_Listeners;
};

}  // namespace Ashvane
