#pragma once

#include <string>
#include <string_view>

namespace Ashvane::Engine {

struct UrlParts {
    std::string Scheme, Host, Port;  // in lower case; all "" for a malformed URL
    std::string Target;              // path and query, as in the request line
};
UrlParts PartsOf(const std::string& url);
std::string PercentEncoded(std::string_view text);  // encodes a value of a query
std::string Escaped(const std::string& url);        // encodes blanks and non-ASCII characters

// Why a request to this URL isn't allowed; "" when it is. After a redirect, `from` is the previous URL.
std::string WhyRefused(const std::string& url, const std::string& from = {});

bool SameOrigin(const std::string& a, const std::string& b);  // compares scheme, host and port
bool IsOnThisMachine(const std::string& url);

}  // namespace Ashvane::Engine
