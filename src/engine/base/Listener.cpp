/*
 * Cuts the compiler's spelling of a bound function down to its last two name parts, for a
 * listener's name.
 */
#include "engine/base/Listener.h"

#include <string_view>

namespace Ashvane::Engine::Detail {

// The compiler writes "... [Function = &Ashvane::Actor::OnHurt]".
std::string FunctionName::Readable() const {
    std::string_view name = Spelled;
    // Without a '&', npos + 1 wraps to 0, so nothing is cut.
    name.remove_prefix(std::min(name.rfind('&') + 1, name.size()));
    name.remove_suffix(name.ends_with(']') ? 1 : 0);
    const std::size_t method = name.rfind("::");
    const std::size_t scope = method != name.npos && method > 0 ? name.rfind("::", method - 1) : name.npos;
    return std::string(scope != name.npos ? name.substr(scope + 2) : name);
}

}  // namespace Ashvane::Engine::Detail
