#pragma once

#include <string>
#include <string_view>

namespace Ashvane::Engine {

struct UrlParts {
    std::string Scheme, Host, Port;  // in lower case; all empty for what is no address
    std::string Target;              // path and query, as a server is asked for them
};
UrlParts PartsOf(const std::string& url);
std::string PercentEncoded(std::string_view text);  // for a query
std::string Escaped(const std::string& url);        // blanks and letters beyond ASCII, as servers expect them

// Why this address may not be asked, empty when it may. After a redirect, "from" is where it came from.
std::string WhyRefused(const std::string& url, const std::string& from = {});

bool SameOrigin(const std::string& a, const std::string& b);  // scheme, host and port
bool IsOnThisMachine(const std::string& url);

}  // namespace Ashvane::Engine
