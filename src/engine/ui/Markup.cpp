#include "engine/ui/Markup.h"

#include <algorithm>
#include <charconv>

namespace Ashvane::Engine {

namespace {

constexpr std::string_view Opening = "<color=#", Closing = "</color>";

std::optional<Color> ReadColor(std::string_view digits) {
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    const bool sound = error == std::errc() && end == digits.data() + digits.size();
    if (!sound || (digits.size() != 6 && digits.size() != 8)) return {};
    if (digits.size() == 6) value = value << 8 | 255;
    const auto part = [&](int shift) { return float(value >> shift & 255) / 255; };
    return Color{part(24), part(16), part(8), part(0)};
}

}  // namespace

PlainText ReadMarkup(std::string_view marked) {
    PlainText plain;
    std::vector<Color> open;
    while (!marked.empty()) {
        const std::string_view tag = marked.substr(0, marked.find('>') + 1);  // "" when there is no closing bracket
        if (tag.starts_with(Opening)) {
            if (const auto color = ReadColor(tag.substr(Opening.size(), tag.size() - Opening.size() - 1))) {
                open.push_back(*color);
                plain.Colors.push_back({plain.Letters.size(), color});
                marked.remove_prefix(tag.size());
                continue;
            }
        } else if (tag == Closing && !open.empty()) {
            open.pop_back();
            plain.Colors.push_back({plain.Letters.size(), open.empty() ? std::nullopt : std::optional(open.back())});
            marked.remove_prefix(tag.size());
            continue;
        }
        const std::size_t next = std::min(marked.find('<', 1), marked.size());
        plain.Letters += marked.substr(0, next);
        marked.remove_prefix(next);
    }
    return plain;
}

}  // namespace Ashvane::Engine
