#include "engine/net/HttpMessages.h"

#include "engine/net/HeaderName.h"

namespace Ashvane::Engine {

std::vector<std::string> HttpReply::Header(std::string_view name) const {
    std::vector<std::string> values;
    for (const auto& [key, value] : Headers) {
        if (SameHeader(key, name)) values.push_back(value);
    }
    return values;
}

}  // namespace Ashvane::Engine
