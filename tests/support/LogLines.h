#pragma once

#include <string>
#include <vector>

#include "engine/base/Log.h"

namespace Ashvane::Engine {

// Collects the texts that are written to the log of the test's world, and keeps them from the terminal.
class LogLines : public Tracked {
public:
    LogLines() {
        Log::Echo(false);
        Log::Written().Add(Bind<&LogLines::Keep>(*this));
    }
    std::vector<std::string> Lines;

private:
    void Keep(const std::string& text, const std::string&, LogLevel) { Lines.push_back(text); }
};

}  // namespace Ashvane::Engine
