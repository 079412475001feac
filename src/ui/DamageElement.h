#pragma once

#include <string_view>

#include "combat/Fwd.h"
#include "data/rows/Enumerations.h"
#include "engine/animation/Fwd.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// One number or word that rises from a place in the world. It returns to its pool by itself, so keep it as a `Lease`.
class DamageElement : public Engine::Component {
public:
    enum class EffectType { ShieldBreak, Collide, Parry, Evade };

    Engine::Ref<Engine::Image> Image;  // the god's symbol
    Engine::Ref<Engine::Text> Text;
    Engine::Ref<Engine::Animator> Animator;
    Engine::Ref<Engine::Transform> AnimationTrans;  // moved by the animation

    void Show(EffectType effectType, Engine::Vector3 originWorldPosition, bool isPlayer);
    void Show(const DamageResult& damageResult, Engine::Vector3 originWorldPosition, bool isPlayer, float maxHp);
    void AddDamage(const DamageResult& damage);  // adds to the number above a monster

protected:
    void OnFrame() override;
    void OnDisable() override;

private:
    void Begin(Engine::Vector3 originWorldPosition);
    void FollowPoint();
    void MakeRoom(Engine::Vector2 place);
    Engine::Vector2 Middle() const;  // on the canvas
    void Play(int state);
    void ShowSymbol(Tables::GodType god);
    void Write(std::string_view text);
    static int HeroState(float damage, float maxHp);
    static int MonsterState(Tables::GodType god);

    Engine::Vector3 m_WorldPosition;
    float m_Lift = 0;  // canvas units by which the element was pushed up
    float m_Damage = 0;
    float m_Length = 0;  // seconds until the element ends
    float m_LastY = 0;   // height in the last frame, in canvas units
    float m_Speed = 0;   // drift to the side for each unit of rise
};

}  // namespace Ashvane
