#pragma once

#include <map>

#include "abilities/Fwd.h"
#include "actors/AttributeProperty.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "levels/GameEvents.h"
#include "screens/GodLikeEnergySlotGroup.h"

namespace Ashvane {

// The hero's god energy. Below it stands a row of slots for each number of slots that a god can give.
class GodLikeProgress : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> EnergyNotEnoughMask;  // there while less than one slot is full

protected:
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnRoleChanged(int roleId);
    void ShowSlots();  // as many as the hero has now
    void SetGroup(GodLikeEnergySlotGroup* group);
    void CheckIsEnergyEnough() const;
    void OnAttributeChanged(const AttributeChangeInfo& info);
    void OnSkillEnd(const SkillAbility& skill);
    void OnEncounterEnd(const GameEvent::EncounterBattleEnd&);

    std::map<int, Engine::Ref<GodLikeEnergySlotGroup>> m_GodLikeEnergyBarGroupDic;  // by their number of slots
    Engine::Ref<GodLikeEnergySlotGroup> m_ViewGroup;                                // none: the hero has no such energy
};

}  // namespace Ashvane
