#include "engine/app/PlayerDevices.h"

#include "engine/app/OffscreenDevices.h"
#include "engine/audio/Audio.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/files/Settings.h"
#include "engine/input/InputState.h"
#include "engine/render/Display.h"
#include "engine/render/RenderWorld.h"

namespace Ashvane::Engine {

namespace {

constexpr std::string_view WidthKey = "WindowWidth", HeightKey = "WindowHeight";

}  // namespace

void PlayerDevices::OpenWindow(std::optional<Vector2> size) {
    const InputState& input = PerWorld<InputState>();
    const int width = size ? int(size->x) : Settings::Int(WidthKey),
              height = size ? int(size->y) : Settings::Int(HeightKey);
    const bool isKnown = width > 0 && height > 0;
    m_Window = std::make_unique<Window>("Ashvane", isKnown ? width : input.Width, isKnown ? height : input.Height);
}

PlayerDevices::~PlayerDevices() {
    const InputState& input = PerWorld<InputState>();
    Settings::SetInt(WidthKey, input.Width);
    Settings::SetInt(HeightKey, input.Height);
}

PlayerDevices::PlayerDevices(std::optional<Vector2> size, bool hasPlayer) : m_HasPlayer(hasPlayer) {
    const Graphics graphics = FindGraphics();
    if (graphics == Graphics::None) {
        throw Error("No window can be opened: there is no X display here. --headless runs the game without one");
    }
    OpenWindow(size);
    const InputState& input = PerWorld<InputState>();
    m_Picture = OpenDisplay(graphics, m_Window->Number(), input.Width, input.Height);
    m_Sound = OpenLoudspeakers();
    if (m_Sound == nullptr) Log::Write(LogLevel::Warning, "Nothing is heard: this machine has no loudspeakers");
}

void PlayerDevices::Draw() {
    if (!PerWorld<InputState>().Paused()) {
        DrawInterface();
        PerWorld<RenderWorld>().Draw(*m_Picture);
    }
    if (m_Sound != nullptr) m_Sound->Play(PerWorld<Audio>().Voices());
}

}  // namespace Ashvane::Engine
