#pragma once

#include <vector>

#include "engine/assets/AssetAddress.h"
#include "engine/audio/Fwd.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// A row of slots for the hero's god energy. The display follows the real value at a speed of its own.
class GodLikeEnergySlotGroup : public Engine::Component {
public:
    static constexpr float DefaultSpeed = -1;

    std::vector<Engine::Ref<Engine::Image>> EnergySlots;
    float ProgressChangeSpeed = 1.5f;                  // slots per second, used for `DefaultSpeed`
    Engine::AddressOf<Engine::AudioClip> SlotUpSound;  // played for each slot that becomes full

    void InitData(bool showAddProcess);  // reads the hero's slots and energy
    // Without `showAddProcess` the new value is shown at once. A rise is animated; a fall is shown only after
    // `SetProgressChangeSpeed`.
    void UpdateGodEnergy(float value, bool showAddProcess);
    void SetProgressChangeSpeed(float speed);

    int SlotCount() const { return m_SlotCount; }
    int ActiveSlotCount() const;  // index of the slot that is being filled or emptied; those below it are full

protected:
    void OnFrame() override;
    void OnDisable() override;  // empties the slots

private:
    void ShowEnergy(float energy);

    int m_SlotCount = 0;
    float m_EnergyPerSlot = 0;
    float m_CurEnergy = 0;               // the real value
    float m_ViewEnergy = 0;              // the displayed value
    float m_CurProgressChangeSpeed = 0;  // 0: the display doesn't move
};

}  // namespace Ashvane
