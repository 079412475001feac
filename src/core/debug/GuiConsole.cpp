/*
 * Collects log messages in one queue per level and draws them in a debug window with a row of
 * command buttons. Messages are recorded from the moment the console wakes, whether it is visible
 * or not. OnFrame only switches the visibility, and OnGui draws while it is set. The current
 * console and the commands are kept per world, outside the component.
 */
#include "core/debug/GuiConsole.h"

#include <utility>
#include <vector>

#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"
#include "engine/data/Kinds.h"
#include "engine/debug/DebugGui.h"
#include "engine/input/Input.h"
#include "engine/loop/Time.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, GuiConsole);

// Separate from the component, so commands can be added before a console wakes and outlast it. The
// two lists run in parallel: a button's index picks its command.
struct CurrentGuiConsole {
    Engine::Ref<GuiConsole> Instance;
    std::vector<std::string> CommandNames;
    std::vector<Engine::Listener<>> Commands;
};

namespace {

constexpr std::size_t MaxLog = 100;  // lines that a tab keeps, not counting the newest entry's stack
constexpr int WindowId = 5173;
constexpr float EdgeX = 16, EdgeY = 8;  // pixels around the window
constexpr float FontSize = 30;
constexpr float HoldTime = 2, PauseTime = 2;  // seconds
constexpr float AtTheEnd = 100000;            // pixels; further than any tab can be scrolled

bool HasStack(Engine::LogLevel type) { return type != Engine::LogLevel::Assert && type != Engine::LogLevel::Log; }

}  // namespace

GuiConsole* GuiConsole::Instance() { return Engine::PerWorld<CurrentGuiConsole>().Instance.Get(); }

void GuiConsole::AddCommand(std::string name, Engine::Listener<> command) {
    CurrentGuiConsole& console = Engine::PerWorld<CurrentGuiConsole>();
    console.CommandNames.push_back(std::move(name));
    console.Commands.push_back(std::move(command));
}

void GuiConsole::OnWake() {
    Engine::PerWorld<CurrentGuiConsole>().Instance = this;
    Engine::Log::Written().Add(Engine::Bind<&GuiConsole::LogCallback>(*this));
}

void GuiConsole::OnFrame() {
    if (Engine::Input::Down(Engine::Key::F1)) m_Visible = !m_Visible;
    const float now = Engine::Time::Now();
    const bool held = Engine::Input::TouchCount() > 2 && now - m_CoolDown > PauseTime;
    // Lifting a finger starts the count again. After a switch by touch, fingers that stay down
    // count again only once PauseTime is over, so the next switch comes about four seconds later.
    // As m_CoolDown starts at 0, touches don't count in the first two seconds of game time either.
    m_StartTimer = held ? m_StartTimer + Engine::Time::Delta() : 0;
    if (m_StartTimer <= HoldTime) return;
    m_Visible = !m_Visible;
    m_CoolDown = now;
    m_StartTimer = 0;
}

void GuiConsole::LogCallback(const std::string& condition, const std::string& stackTrace, Engine::LogLevel type) {
    Enqueue(m_LogList[std::size_t(type)], condition, HasStack(type) ? stackTrace : "");
    // Each new message moves its tab to the end, even if the reader had scrolled up.
    m_ScrollPos[std::size_t(type)] = {0, AtTheEnd};
}

// Makes room before adding: a queue of 100 drops one entry, then grows to 100 with the text and
// 101 with a stack. The next call then drops two.
void GuiConsole::Enqueue(Queue& queue, const std::string& text, const std::string& stackTrace) {
    while (queue.size() >= MaxLog) queue.pop_front();
    queue.push_back(text);
    if (!stackTrace.empty()) queue.push_back(stackTrace);
}

void GuiConsole::OnGui() {
    if (!m_Visible) return;
    const auto width = float(Engine::Screen::Width()), height = float(Engine::Screen::Height());
    Engine::DebugGui::CurrentSkin() = {.ButtonFontSize = FontSize, .ScrollbarWidth = width * 0.05f};
    Engine::DebugGui::Window(WindowId, {EdgeX, EdgeY, width - 2 * EdgeX, height - 2 * EdgeY}, "",
                             [this] { WindowFunc(); });
}

void GuiConsole::ShowCommands() {
    const CurrentGuiConsole& console = Engine::PerWorld<CurrentGuiConsole>();
    if (console.Commands.empty()) return;
    // With -1 no button appears chosen, and a negative result means that none was pressed.
    const int called = Engine::DebugGui::Toolbar(console.CommandNames, -1);
    if (called < 0) return;
    // Comes before the call, so the command already finds the console closed.
    m_Visible = false;
    console.Commands[std::size_t(called)]();
}

void GuiConsole::WindowFunc() {
    ShowCommands();
    // The chosen tab's index is used as the log level, so these names must keep the order of
    // `Engine::LogLevel`.
    m_LogTypeChoose = Engine::DebugGui::Toolbar({"Error", "Assert", "Warning", "Log", "Exception"}, m_LogTypeChoose);
    const Queue& lines = m_LogList[std::size_t(m_LogTypeChoose)];
    if (lines.empty()) return;
    Engine::Vector2& scrolled = m_ScrollPos[std::size_t(m_LogTypeChoose)];
    scrolled = Engine::DebugGui::Scroll(scrolled, [&] {
        for (const std::string& line : lines) Engine::DebugGui::Label(line, {}, FontSize);
    });
}

}  // namespace Ashvane
