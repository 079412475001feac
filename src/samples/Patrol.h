#pragma once

#include <vector>

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Sends its object's agent around a list of places, and logs each arrival.
class Patrol : public Engine::Component {
public:
    std::vector<Engine::Vector3> Places;

protected:
    void OnFrame() override;

private:
    std::size_t m_Next = 0;
    bool m_Walks = false;
};

}  // namespace Ashvane
