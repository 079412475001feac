/*
 * Chooses the row of slots that fits the hero and feeds it with his god energy. OnWake indexes the
 * rows by their length, and ShowSlots picks one whenever the hero changes or a godlike ability is
 * gained or lost. Energy changes go to the visible row, which animates a rise by itself. A fall
 * waits for OnSkillEnd or OnEncounterEnd to give it a speed. The listeners belong to one group,
 * which OnDisable ends.
 */
#include "screens/GodLikeProgress.h"

#include <algorithm>

#include "abilities/BuffDirector.h"
#include "abilities/GodlikeDirector.h"
#include "abilities/SkillDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "data/rows/Skill.h"
#include "engine/data/Describe.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "sounds/AudioSystem.h"

DESCRIBE(Ashvane::GodLikeProgress, (), EnergyNotEnoughMask);

namespace Ashvane {

CONTENT_KIND(Engine::Component, GodLikeProgress);

namespace {

constexpr float ShortestFall = 0.3f;  // seconds, used without such a buff

// The duration of the buff that a godlike skill has given the hero.
float GodlikeDuration(const BuffDirector& director) {
    const auto isGodlike = [](const BuffAbility& buff) { return buff.Tag().SkillType() == Tables::SkillType::Godlike; };
    const auto buff = std::ranges::find_if(director.Buffs(), isGodlike);
    // Falls back to the shortest time also for a buff whose duration isn't positive, so the result
    // can be used as a divisor.
    return buff != director.Buffs().end() && buff->Duration() > 0 ? buff->Duration() : ShortestFall;
}

}  // namespace

void GodLikeProgress::OnWake() {
    for (GodLikeEnergySlotGroup* group : Object().Below<GodLikeEnergySlotGroup>(true)) {
        // Rows without slots are left out, so a hero with 0 slots finds none. Of two rows with the
        // same length the first is kept, as emplace doesn't replace an entry.
        if (!group->EnergySlots.empty()) m_GodLikeEnergyBarGroupDic.emplace(int(group->EnergySlots.size()), group);
    }
}

void GodLikeProgress::OnEnable() {
    SystemController::LocalPlayerSystem->RoleChangedEvent.Add(m_Listeners.Bind<&GodLikeProgress::OnRoleChanged>(*this));
    EventDispatcher<GameEvent::EncounterBattleEnd>::AddListener(
        m_Listeners.Bind<&GodLikeProgress::OnEncounterEnd>(*this));
    // A hero who already exists has had his role-change event, so his row is set up directly.
    if (Hero() != nullptr) OnRoleChanged(Hero()->RoleID());
}

// Also called for the first hero, who is created after the battle screen.
void GodLikeProgress::OnRoleChanged(int) {
    ShowSlots();
    Hero()->Godlike().OnGodlikeAcquire += m_Listeners.Bind<&GodLikeProgress::ShowSlots>(*this);
    Hero()->Godlike().OnGodlikeDeprive += m_Listeners.Bind<&GodLikeProgress::ShowSlots>(*this);
    Hero()->Attribute().OnAttributeChange += m_Listeners.Bind<&GodLikeProgress::OnAttributeChanged>(*this);
    Hero()->SkillDirector().OnEnd += m_Listeners.Bind<&GodLikeProgress::OnSkillEnd>(*this);
}

void GodLikeProgress::ShowSlots() {
    const auto group = m_GodLikeEnergyBarGroupDic.find(Hero()->Godlike().SlotCount());
    // A number of slots without a matching row hides the display. The other handlers check
    // m_ViewGroup for this case.
    SetGroup(group != m_GodLikeEnergyBarGroupDic.end() ? group->second.Get() : nullptr);
    // Passes false so that the new row starts at the hero's energy instead of climbing to it from
    // its last displayed value.
    if (m_ViewGroup) m_ViewGroup->InitData(false);
    CheckIsEnergyEnough();
}

void GodLikeProgress::OnDisable() {
    SetGroup(nullptr);
    m_Listeners.End();
}

void GodLikeProgress::SetGroup(GodLikeEnergySlotGroup* group) {
    // Keeps the same row from being switched off and on again when only its values are to be read
    // anew.
    if (m_ViewGroup == group) return;
    if (m_ViewGroup) m_ViewGroup->Object().SetActive(false);
    m_ViewGroup = group;
    if (m_ViewGroup) m_ViewGroup->Object().SetActive(true);
}

void GodLikeProgress::CheckIsEnergyEnough() const {
    if (!EnergyNotEnoughMask) return;
    const GodlikeDirector& godlike = Hero()->Godlike();
    // With 100 per slot the mask is shown at 99 and hidden at 100. Without an acquired godlike
    // ability it is shown whatever the energy is.
    EnergyNotEnoughMask->SetActive(!godlike.HasAcquired() || godlike.CurrentEnergy() < godlike.EachSlotEnergy());
}

void GodLikeProgress::OnAttributeChanged(const AttributeChangeInfo& info) {
    if (info.AttributeType != AttributeType::GodEnergy || !m_ViewGroup) return;
    m_ViewGroup->UpdateGodEnergy(Hero()->Attribute().GetValue(AttributeType::GodEnergy), true);
    CheckIsEnergyEnough();
    const float full = Hero()->Godlike().MaxEnergy();  // allows the stronger godlike skill
    // Plays only when the limit is crossed. With a maximum of 300, going from 280 to 300 sounds,
    // and a further change from 300 to 300 doesn't.
    if (info.OldValue < full && info.NewValue >= full) {
        SystemController::AudioSystem->Play2DSound("AU_Godlike_ChargeFull");
    }
}

// The display of the spent energy shrinks as long as the skill's buff lasts.
void GodLikeProgress::OnSkillEnd(const SkillAbility& skill) {
    if (!m_ViewGroup || !skill.IsValid() || skill.Configuration()->Type != Tables::SkillType::Godlike) return;
    const int count = m_ViewGroup->SlotCount();
    // Decided by the displayed energy, not the real one. If the display has reached the last slot,
    // the whole row is to drain within the duration, otherwise one slot is. With 3 slots and a
    // buff of 6 seconds the speed is 3 / 6 = 0.5 or 1 / 6 slots per second.
    const float slots = m_ViewGroup->ActiveSlotCount() + 1 == count ? float(count) : 1;
    m_ViewGroup->SetProgressChangeSpeed(slots / GodlikeDuration(Hero()->BuffDirector()));
}

void GodLikeProgress::OnEncounterEnd(const GameEvent::EncounterBattleEnd&) {
    // Lets a display that still differs from the real energy catch up at the normal speed, even if
    // no skill end has set one.
    if (m_ViewGroup) m_ViewGroup->SetProgressChangeSpeed(GodLikeEnergySlotGroup::DefaultSpeed);
}

}  // namespace Ashvane
