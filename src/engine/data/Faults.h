#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Ashvane::Engine {

class Json;

// Collects the mistakes in authored or stored data: "file: /path/inside: mistake, valid choices". Readers add a mistake
// and go on to find the rest.
struct Faults {
    std::vector<std::string> Texts;
    bool OnlyWhere = false;  // for data that may hold secrets: a fault names the place, but not the value

    explicit operator bool() const { return !Texts.empty(); }  // true when there are faults

    void Add(const Json& at, std::string_view mistake);
    // Adds `mistake` about an unknown name, with the valid names that may have been meant.
    void AddUnknown(const Json& at, std::string_view mistake, std::string_view name,
                    std::span<const std::string_view> valid);
    void AddAt(std::string_view where, std::string_view mistake);
    std::string Text() const;  // one line for each
};

}  // namespace Ashvane::Engine
