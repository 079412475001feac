#pragma once

#include "abilities/GameEvents.h"
#include "actors/AttributeProperty.h"
#include "actors/GameEvents.h"
#include "engine/base/Ref.h"
#include "engine/render/Fwd.h"
#include "engine/ui/Fwd.h"
#include "screens/RowPicture.h"
#include "ui/BarTrail.h"
#include "ui/ViewBase.h"

namespace Ashvane {

class AbilityTipsView;
class HeadPortraitView;

// The battle screen: the health and lives of the hero, the health of the boss, and the controls. It is created before
// the hero and filled once the hero exists.
class GameMainView : public ViewBase {
public:
    GameMainView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    static Engine::Sprite* HeadPortraitSprite();  // the current hero's portrait; none until it is loaded

    ViewType ReturnType() const override { return ViewType::PersistentPanel; }

protected:
    void OnShow() override;
    void OnHide() override;

private:
    void SetRoleProfile(int roleId);
    void OnNowHPChanged(const AttributeChangeInfo&) { ShowHealth(); }
    void ShowHealth();
    void SetHeadPortrait();
    void OnHeadPortraitLoaded(Engine::Sprite* portrait);

    void BossBloodActive(const GameEvent::BossBloodActiveEvent& event);
    void OnBossHPChanged(const GameEvent::BossBloodUpdateEvent& event);
    void PlaceBossBlood();
    void FakeBloodUpdate();
    void ControlBattleButtons(const GameEvent::ControlBattleButtons& event);

    Engine::Ref<Engine::SceneObject> m_BattleStage, m_BossBlood;
    Engine::Ref<Engine::Slider> m_RoleBlood, m_BossRealBlood, m_BossFakeBlood;
    Engine::Ref<Engine::Text> m_BloodValue, m_TextReliveCount, m_BossName;
    Engine::Ref<Engine::Image> m_AttackButton;
    Engine::Ref<HeadPortraitView> m_HeadPortrait;
    Engine::Ref<AbilityTipsView> m_AbilityTips;
    RowPicture m_Weapon;  // on the attack button
    BarTrail m_BossTrail{2};
};

}  // namespace Ashvane
