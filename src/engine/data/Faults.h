#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Ashvane::Engine {

class Json;

// Everything that is wrong with authored or stored data: "file: /path/inside: mistake, valid choices".
// Whoever finds a mistake adds it and goes on to find the rest.
struct Faults {
    std::vector<std::string> Texts;
    bool OnlyWhere = false;  // for data that may hold secrets: where a mistake is, and nothing of what stands there

    explicit operator bool() const { return !Texts.empty(); }  // true when something is wrong

    void Add(const Json& at, std::string_view mistake);
    // The same about a name that isn't known: `mistake` with the valid names that it may have meant.
    void AddUnknown(const Json& at, std::string_view mistake, std::string_view name,
                    std::span<const std::string_view> valid);
    void AddAt(std::string_view where, std::string_view mistake);
    std::string Text() const;  // one line for each
};

}  // namespace Ashvane::Engine
