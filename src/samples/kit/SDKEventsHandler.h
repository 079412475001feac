#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace Ashvane {

// Subscribes to the kit's events as long as its object exists. A game reacts to them in the same way.
class SDKEventsHandler : public Engine::Component {
public:
    SDKEventsHandler();
    ~SDKEventsHandler() override;

protected:
    void OnWake() override;
    void OnDestroy() override;

private:
    struct Ears;
    std::unique_ptr<Ears> m_Ears;
};

}  // namespace Ashvane
