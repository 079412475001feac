#pragma once

#include <map>

#include "abilities/Fwd.h"
#include "actors/AttributeProperty.h"
#include "engine/base/ListenerGroup.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "levels/GameEvents.h"
#include "screens/GodLikeEnergySlotGroup.h"

namespace Ashvane {

// The hero's god energy. Its children are rows of slots, one for each possible number of slots.
class GodLikeProgress : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> EnergyNotEnoughMask;  // shown while less than one slot is full

protected:
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnRoleChanged(int roleId);
    void ShowSlots();  // shows the row for the hero's number of slots
    void SetGroup(GodLikeEnergySlotGroup* group);
    void CheckIsEnergyEnough() const;
    void OnAttributeChanged(const AttributeChangeInfo& info);
    void OnSkillEnd(const SkillAbility& skill);
    void OnEncounterEnd(const GameEvent::EncounterBattleEnd&);

    std::map<int, Engine::Ref<GodLikeEnergySlotGroup>> m_GodLikeEnergyBarGroupDic;  // keyed by the number of slots
    Engine::Ref<GodLikeEnergySlotGroup> m_ViewGroup;  // none when the hero has no god energy
    Engine::ListenerGroup m_Listeners;
};

}  // namespace Ashvane
