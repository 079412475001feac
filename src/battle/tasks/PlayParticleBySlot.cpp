#include "battle/tasks/ParticleTask.h"
#include "core/systems/SystemController.h"
#include "effects/VFXSystem.h"

namespace Ashvane {

// Shows an effect that stays where it begins, and ends by itself.
class PlayParticleBySlot : public ParticleTask {
    void Execute() override;
};

DESCRIBE(PlayParticleBySlot, (ParticleTask));

CONTENT_KIND(Engine::TreeNode, PlayParticleBySlot);

void PlayParticleBySlot::Execute() {
    const Engine::Vector3 place = Self()->SlotPoint().GetSlotPosition(Slot);
    Engine::Detach(SystemController::VFXSystem->GetInstance(ParticleName, place, {}, 1));
    End(true);
}

}  // namespace Ashvane
