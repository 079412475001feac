#include "engine/data/Kinds.h"
#include "engine/scene/Component.h"
#include "engine/scene/References.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

// Hides its object once the reference comes near or is destroyed.
class DistanceWatcher : public Engine::Component {
public:
    Engine::Ref<Engine::Transform> reference;

protected:
    void OnFrame() override {
        constexpr float near = 2;  // metres, squared
        const auto isNear = [&] {
            const Engine::Vector3 way = reference->Position() - GetTransform().Position();
            return Dot(way, way) < near;
        };
        if (!reference || isNear()) Object().SetActive(false);
    }
};

DESCRIBE(DistanceWatcher, (), reference);

CONTENT_KIND(Engine::Component, DistanceWatcher);

}  // namespace Ashvane
