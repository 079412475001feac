#include "engine/net/HttpMessages.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "engine/base/Error.h"
#include "engine/net/HeaderName.h"

namespace Ashvane::Engine {

namespace {

bool Breaks(std::string_view text) {  // a line break would begin another header
    return std::ranges::any_of(text, [](char c) { return c == '\r' || c == '\n' || c == '\0'; });
}

}  // namespace

void HttpRequest::SetHeader(std::string name, std::string value) {
    if (name.empty() || Breaks(name) || name.find(':') != std::string::npos || Breaks(value))
        throw Error(fmt::format("\"{}\" can't be a header with this value", name));
    std::erase_if(Headers, [&](const auto& header) { return SameHeader(header.first, name); });
    Headers.emplace_back(std::move(name), std::move(value));
}

std::vector<std::string> HttpReply::Header(std::string_view name) const {
    std::vector<std::string> values;
    for (const auto& [key, value] : Headers) {
        if (SameHeader(key, name)) values.push_back(value);
    }
    return values;
}

}  // namespace Ashvane::Engine
