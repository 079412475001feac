#pragma once

#include <functional>
#include <initializer_list>
#include <map>
#include <string>
#include <string_view>

namespace Ashvane::Engine::LaterKinds {

// Kinds that content uses already and no code knows yet. Their entries are left out and counted, not reported.
void Expect(std::initializer_list<std::string_view> kinds);
bool Meet(std::string_view kind);                          // counts it; false when it isn't expected
const std::map<std::string, int, std::less<>>& LeftOut();  // every expected kind, and how often it was met

}  // namespace Ashvane::Engine::LaterKinds
