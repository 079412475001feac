#include "engine/data/Kinds.h"
#include "engine/scene/Component.h"
#include "engine/scene/References.h"
#include "engine/scene/Transform.h"

namespace Ashvane {

// Follows the position of another object, but not its rotation.
class PositionFollower : public Engine::Component {
public:
    Engine::Ref<Engine::Transform> reference;

protected:
    void OnFrame() override {
        if (reference) GetTransform().SetPosition(reference->Position());
    }
};

DESCRIBE(PositionFollower, (), reference);

CONTENT_KIND(Engine::Component, PositionFollower);

}  // namespace Ashvane
