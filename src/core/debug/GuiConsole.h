#pragma once

#include <array>
#include <deque>
#include <string>

#include "engine/base/Listener.h"
#include "engine/base/Log.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Shows the newest lines of the log over the whole screen, one tab for each level, and the developers' commands. F1
// opens and closes it, and so do three fingers held for two seconds.
class GuiConsole : public Engine::Component {
public:
    using Queue = std::deque<std::string>;

    static GuiConsole* Instance();  // the console that woke last
    // Adds a button, which also closes the console.
    static void AddCommand(std::string name, Engine::Listener<> command);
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

    std::array<Queue, 5> m_LogList;  // indexed by log level, like m_ScrollPos
    std::array<Engine::Vector2, 5> m_ScrollPos{};
    int m_LogTypeChoose = int(Engine::LogLevel::Log);
    bool m_Visible = false;
    float m_StartTimer = 0;  // seconds for which three fingers have been held
    float m_CoolDown = 0;    // time at which the console was last opened or closed
};

}  // namespace Ashvane
