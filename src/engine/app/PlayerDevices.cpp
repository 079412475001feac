#include "engine/app/PlayerDevices.h"

#include "engine/app/Studio.h"
#include "engine/audio/Audio.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/input/InputState.h"
#include "engine/render/Display.h"
#include "engine/render/RenderWorld.h"

namespace Ashvane::Engine {

PlayerDevices::PlayerDevices() {
    const Graphics graphics = FindGraphics();
    if (graphics == Graphics::None) {
        throw Error("No window can be opened: there is no X display here. --headless runs the game without one");
    }
    const InputState& input = PerWorld<InputState>();
    m_Window = std::make_unique<Window>("Ashvane", input.Width, input.Height);
    m_Picture = OpenDisplay(graphics, m_Window->Number(), input.Width, input.Height);
    m_Sound = OpenLoudspeakers();
    if (m_Sound == nullptr) Log::Write(LogLevel::Warning, "Nothing is heard: this machine has no loudspeakers");
}

void PlayerDevices::Draw() {
    DrawInterface();
    PerWorld<RenderWorld>().Draw(*m_Picture);
    if (m_Sound != nullptr) m_Sound->Play(PerWorld<Audio>().Voices());
}

}  // namespace Ashvane::Engine
