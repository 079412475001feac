#pragma once

#include <string>
#include <string_view>

#include "engine/device/Machine.h"

namespace Ashvane::Engine {

// Reads facts about the machine from the system's files.
class LinuxMachine : public Machine {
public:
    explicit LinuxMachine(std::string root = {}) : m_Root(std::move(root)) {}  // `root`: used instead of "/", for tests

    DeviceFacts ReadFacts() override;
    Network ReadReachability() override;

    static std::string LanguageName(const std::string& locale);  // "de_AT" is "German"

private:
    std::string Line(const std::string& path) const;  // first line of the file; "" when there is none
    std::string Field(const std::string& path, std::string_view name) const;  // the value of a line "name : value"
    std::string UniqueId() const;

    std::string m_Root;
};

}  // namespace Ashvane::Engine
