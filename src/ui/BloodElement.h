#pragma once

#include "data/rows/Enumerations.h"
#include "engine/animation/Fwd.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"
#include "ui/BarTrail.h"

namespace Ashvane {

// The health bar above a monster. Lost health stays visible for a moment.
class BloodElement : public Engine::Component {
public:
    void SetInformation(Engine::Transform& followTrans, bool elite, Tables::BodyType bodyType);
    // The rest of the shield, if the monster has one, else of its health, from 0 to 1.
    void RefreshHp(float percent, bool shield);
    void End();      // plays the death animation
    void Release();  // resets the bar for the next monster

protected:
    void OnWake() override;
    void OnFrame() override;

private:
    struct Bar {
        Engine::Ref<Engine::Image> Now, Before;
    };
    Bar FindBar(std::string_view now, std::string_view before) const;
    void FollowTarget();

    Bar m_Blood, m_EliteBlood;
    Engine::Ref<Engine::SceneObject> m_EliteHp, m_BossFlag;
    Engine::Ref<Engine::Animator> m_Animator;
    Engine::Ref<Engine::Transform> m_FollowTrans;
    Engine::Vector3 m_LastFollowPosition;
    bool m_Follows = false;
    BarTrail m_Trail{5};
};

}  // namespace Ashvane
