/*
 * Checks the back button in each frame and raises the event for its listeners.
 */
#include "kit/runtime/device/Device.h"

#include "engine/input/Input.h"

namespace Halvexkit {

void Device::OnFrame() {
    if (Engine::Input::Down(Engine::Key::Back)) BackButtonCallbacks.Raise();
}

}  // namespace Halvexkit
