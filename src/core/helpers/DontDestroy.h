#pragma once

#include "engine/scene/Component.h"

namespace Ashvane {

// Keeps its object across scene changes.
class DontDestroy : public Engine::Component {
protected:
    void OnStart() override;
};

}  // namespace Ashvane
