#pragma once

#include <chrono>
#include <memory>
#include <optional>

#include "engine/app/Loop.h"
#include "engine/app/ScreenThread.h"
#include "engine/app/Window.h"
#include "engine/audio/AudioDevice.h"
#include "engine/base/Maths.h"
#include "engine/base/Tracked.h"
#include "engine/render/RenderDevice.h"

namespace Ashvane::Engine {

// The player's window, picture and loudspeakers.
class PlayerDevices : public Devices, public Tracked {
public:
    // Without a size the window gets the one that it had last. Throws an Error with a text for the player when there is
    // no usable display. Without a player the game also runs behind other windows.
    PlayerDevices(std::optional<Vector2> size, bool hasPlayer);
    ~PlayerDevices() override;

    void ReadInput() override;
    bool IsInFront() const override { return !m_HasPlayer || m_Window->IsInFront(); }
    void Draw() override;

private:
    std::unique_ptr<Window> OpenWindow(std::optional<Vector2> size) const;
    void SaveSize() const;
    void FindSound();

    bool m_HasPlayer;
    ScreenThread m_Screen;  // makes, uses and destroys the window and the picture
    std::unique_ptr<Window> m_Window;
    std::unique_ptr<RenderDevice> m_Picture;
    std::unique_ptr<AudioDevice> m_Sound;  // nullptr when the machine has no loudspeakers, which was logged
    std::chrono::steady_clock::time_point m_NextSearch;
};

}  // namespace Ashvane::Engine
