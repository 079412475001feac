#include "engine/data/Kinds.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

// Sets the playback speed of all particle systems of its object and below.
class ParticleSpeedChange : public Engine::Component {
public:
    float Speed = 0;

protected:
    void OnWake() override {
        for (auto* const particles : Object().Below<Engine::ParticleSystem>(true)) particles->SimulationSpeed = Speed;
    }
};

DESCRIBE(ParticleSpeedChange, (), Speed);

CONTENT_KIND(Engine::Component, ParticleSpeedChange);

}  // namespace Ashvane
