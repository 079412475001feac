#pragma once

#include <string>
#include <string_view>

#include "engine/device/Machine.h"

namespace Ashvane::Engine {

// Reads what the system tells about itself in its files.
class LinuxMachine : public Machine {
public:
    explicit LinuxMachine(std::string root = {}) : m_Root(std::move(root)) {}  // the folder that stands for "/"

    DeviceFacts ReadFacts() override;
    Network ReadReachability() override;

    static std::string LanguageName(const std::string& locale);  // "de_AT" is "German"

private:
    std::string Line(const std::string& path) const;                          // the first one, empty when there is none
    std::string Field(const std::string& path, std::string_view name) const;  // of "name : value" lines
    std::string UniqueId() const;

    std::string m_Root;
};

}  // namespace Ashvane::Engine
