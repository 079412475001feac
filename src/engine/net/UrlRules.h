#pragma once

#include <string>

namespace Ashvane::Engine {

// Why this address may not be asked, empty when it may. After a redirect, "from" is where it came from.
std::string WhyRefused(const std::string& url, const std::string& from = {});

bool SameOrigin(const std::string& a, const std::string& b);  // scheme, host and port

}  // namespace Ashvane::Engine
