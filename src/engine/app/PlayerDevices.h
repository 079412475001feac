#pragma once

#include <memory>
#include <optional>

#include "engine/app/Loop.h"
#include "engine/app/Window.h"
#include "engine/audio/AudioDevice.h"
#include "engine/base/Maths.h"
#include "engine/render/RenderDevice.h"

namespace Ashvane::Engine {

// What somebody who plays has before him: window, picture, loudspeakers.
class PlayerDevices : public Devices {
public:
    // A window of the size that it had last, unless one is given. Throws, with a text for the player, when nothing can
    // be shown.
    explicit PlayerDevices(std::optional<Vector2> size);
    ~PlayerDevices() override;

    void ReadInput() override { m_Window->Read(); }
    void Draw() override;
    void Tell(const std::string& trouble) override { m_Window->Tell(trouble); }

private:
    void OpenWindow(std::optional<Vector2> size);

    std::unique_ptr<Window> m_Window;
    std::unique_ptr<RenderDevice> m_Picture;
    std::unique_ptr<AudioDevice> m_Sound;  // none: the machine has no loudspeakers, which has been said
};

}  // namespace Ashvane::Engine
