#pragma once

#include <vector>

#include "engine/assets/AssetAddress.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// A row of slots for the hero's god energy. What they show follows the real value at a speed of its own.
class GodLikeEnergySlotGroup : public Engine::Component {
public:
    static constexpr float DefaultSpeed = -1;

    std::vector<Engine::Ref<Engine::Image>> EnergySlots;
    float ProgressChangeSpeed = 1.5f;  // slots per second, unless somebody sets another one
    Engine::AssetAddress SlotUpSound;  // for each slot that becomes full

    void InitData(bool showAddProcess);                      // as the hero is
    void UpdateGodEnergy(float value, bool showAddProcess);  // false: it is there at once; a fall waits for a speed
    void SetProgressChangeSpeed(float speed);

    int SlotCount() const { return m_SlotCount; }
    int ActiveSlotCount() const;  // the slot that is being filled or emptied; those below it are full

protected:
    void OnFrame() override;
    void OnDisable() override;  // empties them

private:
    void ShowEnergy(float energy);

    int m_SlotCount = 0;
    float m_EnergyPerSlot = 0;
    float m_CurEnergy = 0;               // what is to be shown
    float m_ViewEnergy = 0;              // what is shown
    float m_CurProgressChangeSpeed = 0;  // 0: they stand still
};

}  // namespace Ashvane
