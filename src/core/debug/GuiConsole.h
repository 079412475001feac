#pragma once

#include <array>
#include <deque>
#include <string>

#include "engine/base/Listener.h"
#include "engine/base/Log.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Shows the latest lines of the log over the whole screen, one tab for each level, and what else developers may call.
// F1, or three fingers held for two seconds, open and close it.
class GuiConsole : public Engine::Component {
public:
    using Queue = std::deque<std::string>;

    static GuiConsole* Instance();                                         // that woke last
    static void AddCommand(std::string name, Engine::Listener<> command);  // a button, which also closes the console
    bool Visible() const { return m_Visible; }
    const Queue& LogList(Engine::LogLevel level) const { return m_LogList[std::size_t(level)]; }  // oldest first

protected:
    void OnWake() override;
    void OnFrame() override;
    void OnGui() override;

private:
    void LogCallback(const std::string& condition, const std::string& stackTrace, Engine::LogLevel type);
    static void Enqueue(Queue& queue, const std::string& text, const std::string& stackTrace);
    void WindowFunc();
    void ShowCommands();

    std::array<Queue, 5> m_LogList;  // by level, as the two below
    std::array<Engine::Vector2, 5> m_ScrollPos{};
    int m_LogTypeChoose = int(Engine::LogLevel::Log);
    bool m_Visible = false;
    float m_StartTimer = 0;  // how long the fingers have been held
    float m_CoolDown = 0;    // when it was opened or closed last
};

}  // namespace Ashvane
