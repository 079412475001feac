#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace Ashvane {

// Hears what happens inside the kit, as long as its object is there. A game does its own things at these places.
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
