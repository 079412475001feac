#pragma once

#include <cstdlib>
#include <optional>
#include <string>

namespace Ashvane::Engine {

// An environment variable that has this value until the end of the scope.
class EnvironmentVariable {
public:
    EnvironmentVariable(const char* name, const std::string& value) : m_Name(name) {
        if (const char* const before = std::getenv(name)) m_Before = before;
        setenv(name, value.c_str(), 1);
    }
    ~EnvironmentVariable() { m_Before ? setenv(m_Name, m_Before->c_str(), 1) : unsetenv(m_Name); }
    EnvironmentVariable(const EnvironmentVariable&) = delete;
    EnvironmentVariable& operator=(const EnvironmentVariable&) = delete;

private:
    const char* m_Name;
    std::optional<std::string> m_Before;
};

}  // namespace Ashvane::Engine
