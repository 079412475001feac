#include "battle/tasks/ParticleTask.h"
#include "core/systems/SystemController.h"
#include "effects/VFXInstance.h"
#include "effects/VFXSystem.h"

namespace Ashvane {

// Shows an effect that follows the monster, and that `DestroyParticle` can end.
class PlayParticleBySlotTrans : public ParticleTask {
public:
    Engine::Bound<Engine::Ref<VFXInstance>> Particle;  // set once the effect is loaded

private:
    void Execute() override;
};

DESCRIBE(PlayParticleBySlotTrans, (ParticleTask), Particle);

CONTENT_KIND(Engine::TreeNode, PlayParticleBySlotTrans);

void PlayParticleBySlotTrans::Execute() {
    const auto keep = [particle = Particle](VFXInstance& effect) {
        auto variable = particle;
        variable.Set(&effect);
    };
    SystemController::VFXSystem->CreateInstance(ParticleName, *Self()->SlotPoint().GetSlotTransform(Slot), {},
                                                Engine::BindClosure(*Self(), keep));
    End(true);
}

}  // namespace Ashvane
