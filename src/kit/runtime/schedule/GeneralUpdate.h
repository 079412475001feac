#pragma once

#include <vector>

#include "engine/base/Listener.h"
#include "kit/runtime/Manager.h"

namespace Halvexkit {

// Calls the registered callbacks once per frame.
class GeneralUpdate : public Manager<GeneralUpdate> {
public:
    void Register(Engine::Listener<> callback);  // also called in this frame when another callback registers it

protected:
    void OnFrame() override;

private:
    std::vector<Engine::Listener<>> m_Updates;
};

}  // namespace Halvexkit
