#include "engine/data/LaterKinds.h"

#include "engine/base/PerWorld.h"

namespace Ashvane::Engine::LaterKinds {

namespace {

struct Expected {
    std::map<std::string, int, std::less<>> Met;
};

}  // namespace

void Expect(std::initializer_list<std::string_view> kinds) {
    for (const std::string_view kind : kinds) PerWorld<Expected>().Met.try_emplace(std::string(kind), 0);
}

bool Meet(std::string_view kind) {
    auto& met = PerWorld<Expected>().Met;
    const auto found = met.find(kind);
    if (found != met.end()) ++found->second;
    return found != met.end();
}

const std::map<std::string, int, std::less<>>& LeftOut() { return PerWorld<Expected>().Met; }

}  // namespace Ashvane::Engine::LaterKinds
