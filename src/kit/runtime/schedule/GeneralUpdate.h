#pragma once

#include <vector>

#include "engine/base/Listener.h"
#include "kit/runtime/Manager.h"

namespace Halvexkit {

// Calls its callbacks once a frame.
class GeneralUpdate : public Manager<GeneralUpdate> {
public:
    void Register(Engine::Listener<> callback);  // one that is added by another callback is called in the same frame

protected:
    void OnFrame() override;

private:
    std::vector<Engine::Listener<>> m_Updates;
};

}  // namespace Halvexkit
