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
constexpr std::chrono::seconds BetweenSearches{3};  // for loudspeakers; each search takes some milliseconds

}  // namespace

std::unique_ptr<Window> PlayerDevices::OpenWindow(std::optional<Vector2> size) const {
    const InputState& input = PerWorld<InputState>();
    const int width = size ? int(size->x) : Settings::Int(WidthKey),
              height = size ? int(size->y) : Settings::Int(HeightKey);
    const bool isKnown = width > 0 && height > 0;
    return std::make_unique<Window>("Ashvane", isKnown ? width : input.Width, isKnown ? height : input.Height);
}

void PlayerDevices::SaveSize() const {
    const InputState& input = PerWorld<InputState>();
    Settings::SetInt(WidthKey, input.Width);
    Settings::SetInt(HeightKey, input.Height);
}

PlayerDevices::~PlayerDevices() {
    m_Screen.Run([&] {
        m_Picture = nullptr;
        m_Window = nullptr;
    });
}

PlayerDevices::PlayerDevices(std::optional<Vector2> size, bool hasPlayer) : m_HasPlayer(hasPlayer) {
    m_Screen.Run([&] {
        const Graphics graphics = FindGraphics();
        if (graphics == Graphics::None) {
            throw Error("No window can be opened: there is no X display here. --headless runs the game without one");
        }
        std::unique_ptr<Window> window = OpenWindow(size);
        const InputState& input = PerWorld<InputState>();
        m_Picture = OpenDisplay(graphics, window->Number(), input.Width, input.Height);
        m_Window = std::move(window);
    });
    PerWorld<Loop>().Quitting().Add(Bind<&PlayerDevices::SaveSize>(*this));
    FindSound();
    if (m_Sound == nullptr) Log::Write(LogLevel::Warning, "Nothing is heard: this machine has no loudspeakers");
}

// Loudspeakers come and go: a headset is unplugged, a sound server starts again.
void PlayerDevices::FindSound() {
    if (m_Sound != nullptr && !m_Sound->Gone()) return;
    const auto now = std::chrono::steady_clock::now();
    if (now < m_NextSearch) return;
    m_NextSearch = now + BetweenSearches;
    m_Sound = nullptr;  // closes the old ones first
    m_Sound = OpenLoudspeakers();
}

void PlayerDevices::ReadInput() {
    m_Screen.Run([&] { m_Window->Read(); });
}

void PlayerDevices::Draw() {
    FindSound();
    if (!PerWorld<InputState>().Paused()) {
        DrawInterface();
        m_Screen.Run([&] { PerWorld<RenderWorld>().Draw(*m_Picture); });
    }
    if (m_Sound != nullptr) m_Sound->Play(PerWorld<Audio>().Voices());
}

}  // namespace Ashvane::Engine
