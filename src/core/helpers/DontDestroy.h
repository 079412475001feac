#pragma once

#include "engine/scene/Component.h"

namespace Ashvane {

// Its object survives scene changes from its start on.
class DontDestroy : public Engine::Component {
protected:
    void OnStart() override;
};

}  // namespace Ashvane
