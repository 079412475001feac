#include <deque>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Text.h"

namespace Ashvane {

// Shows the last lines of the log in its object's text.
class LogText : public Engine::Component {
public:
    int Lines = 10;
    int Longest = 90;  // largest number of characters shown of a line

protected:
    void OnEnable() override { Engine::Log::Written().Add(Engine::Bind<&LogText::OnLine>(*this)); }
    void OnDisable() override { Engine::Log::Written().Remove(Engine::Bind<&LogText::OnLine>(*this)); }

private:
    void OnLine(const std::string& text, const std::string&, Engine::LogLevel) {
        m_Last.push_back(Engine::Utf16::First(text.substr(0, text.find('\n')), Longest));
        if (int(m_Last.size()) > Lines) m_Last.pop_front();
        std::string all;
        for (const std::string& line : m_Last) all += line + '\n';
        if (auto* const shown = Object().Get<Engine::Text>()) shown->Content = all;
    }

    std::deque<std::string> m_Last;
};

DESCRIBE(LogText, (), Lines, Longest);

CONTENT_KIND(Engine::Component, LogText);

}  // namespace Ashvane
