#pragma once

#include <utility>

#include "engine/base/Event.h"
#include "kit/runtime/Manager.h"

namespace Halvexkit {

// Reports the device's back button.
class Device : public Manager<Device> {
public:
    Engine::Event<> BackButtonCallbacks;  // raised in the frame in which the button is pressed

    void AddBackButtonCallback(Engine::Listener<> action) { BackButtonCallbacks.Add(std::move(action)); }
    void RemoveBackButtonCallback(const Engine::Listener<>& action) { BackButtonCallbacks.Remove(action); }

protected:
    void OnFrame() override;
};

}  // namespace Halvexkit
