#pragma once

#include <string>
#include <string_view>

#include "kit/assets/Fwd.h"

namespace Halvexkit::Asset {

// A text that grows line by line. A refreshing line replaces the previous line if that was refreshing too.
class CheckLog {
public:
    void Add(std::string_view line, bool refreshEndLine) {
        if (refreshEndLine && m_LastRefreshEndLine) m_LogValue.erase(m_LastIndex);
        m_LastIndex = m_LogValue.size();
        m_LastRefreshEndLine = refreshEndLine;
        m_LogValue.append(line).push_back('\n');
    }
    const std::string& Text() const { return m_LogValue; }

private:
    std::string m_LogValue;
    std::size_t m_LastIndex = 0;  // position where the last line begins
    bool m_LastRefreshEndLine = false;
};

}  // namespace Halvexkit::Asset
