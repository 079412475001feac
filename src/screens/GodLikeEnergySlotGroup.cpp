/*
 * Draws the god energy as a row of partly filled images and moves the drawn value towards the real
 * one. InitData must run first, since it sets the energy per slot by which the other steps divide.
 * UpdateGodEnergy stores the real value, and OnFrame moves the displayed value after it until both
 * are equal. A speed of 0 holds the display still.
 */
#include "screens/GodLikeEnergySlotGroup.h"

#include <cmath>

#include "abilities/GodlikeDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "engine/assets/AssetReferences.h"
#include "engine/audio/AudioClip.h"
#include "engine/data/Describe.h"
#include "engine/data/Kinds.h"
#include "engine/loop/Time.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "sounds/AudioSystem.h"

DESCRIBE(Ashvane::GodLikeEnergySlotGroup, (), EnergySlots, ProgressChangeSpeed, SlotUpSound);

namespace Ashvane {

CONTENT_KIND(Engine::Component, GodLikeEnergySlotGroup);

void GodLikeEnergySlotGroup::InitData(bool showAddProcess) {
    const PlayerActor& hero = *Hero();
    m_SlotCount = hero.Godlike().SlotCount();
    m_EnergyPerSlot = hero.Attribute().GetValue(AttributeType::MaxGodEnergy) / float(m_SlotCount);
    // Comes last because showing the value at once divides by m_EnergyPerSlot.
    UpdateGodEnergy(hero.Attribute().GetValue(AttributeType::GodEnergy), showAddProcess);
}

void GodLikeEnergySlotGroup::UpdateGodEnergy(float value, bool showAddProcess) {
    // Only a rise starts the movement. A fall leaves the speed alone, so a resting display keeps
    // the old amount until SetProgressChangeSpeed is called.
    if (value > m_CurEnergy) SetProgressChangeSpeed(DefaultSpeed);
    m_CurEnergy = value;
    if (!showAddProcess) ShowEnergy(value);
}

void GodLikeEnergySlotGroup::SetProgressChangeSpeed(float speed) {
    m_CurProgressChangeSpeed = speed == DefaultSpeed ? ProgressChangeSpeed : speed;
}

int GodLikeEnergySlotGroup::ActiveSlotCount() const {
    // With three slots of 100, a displayed 250 gives 2. A full 300 would give 3 and is capped at
    // 2, the last index.
    return m_EnergyPerSlot > 0 ? std::min(int(m_ViewEnergy / m_EnergyPerSlot), m_SlotCount - 1) : 0;
}

void GodLikeEnergySlotGroup::OnFrame() {
    if (m_CurProgressChangeSpeed == 0 || m_ViewEnergy == m_CurEnergy) return;
    const auto fullSlots = [this] { return std::floor(m_ViewEnergy / m_EnergyPerSlot); };
    const float before = fullSlots();
    // Converts slots per second into energy: 1.5 slots per second, a frame of 0.02 seconds and 100
    // per slot make a step of 3.
    const float step = m_CurProgressChangeSpeed * Engine::Time::Delta() * m_EnergyPerSlot;
    ShowEnergy(Engine::MoveTowards(m_ViewEnergy, m_CurEnergy, step));
    // Moving from 99 to 102 raises the count of full slots from 0 to 1 and plays the sound. A fall
    // never does.
    if (fullSlots() > before) SystemController::AudioSystem->Play2DSound(SlotUpSound);
    if (m_ViewEnergy == m_CurEnergy) m_CurProgressChangeSpeed = 0;
}

void GodLikeEnergySlotGroup::ShowEnergy(float energy) {
    m_ViewEnergy = energy;
    for (std::size_t i = 0; i < EnergySlots.size(); i++) {
        // An energy of 250 with 100 per slot fills the images to 1, 1 and 0.5.
        if (EnergySlots[i]) EnergySlots[i]->Fill = Engine::Clamp01(energy / m_EnergyPerSlot - float(i));
    }
}

void GodLikeEnergySlotGroup::OnDisable() {
    // Before InitData the energy per slot is 0, and the fill would be 0 divided by 0. The real
    // value in m_CurEnergy is kept.
    if (m_EnergyPerSlot > 0) ShowEnergy(0);
}

}  // namespace Ashvane
