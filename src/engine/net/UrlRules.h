#pragma once

#include <string>

namespace Ashvane::Engine {

// Where a request goes. In lower case; all empty for what is no address.
struct UrlOrigin {
    std::string Scheme, Host, Port;

    bool operator==(const UrlOrigin&) const = default;
};
UrlOrigin OriginOf(const std::string& url);

// Why this address may not be asked, empty when it may. After a redirect, "from" is where it came from.
std::string WhyRefused(const std::string& url, const std::string& from = {});

bool IsOnThisMachine(const std::string& url);                 // which takes no network to reach
bool SameOrigin(const std::string& a, const std::string& b);  // scheme, host and port

}  // namespace Ashvane::Engine
