#include "abilities/ActionChain.h"

#include <set>

#include <fmt/format.h>

#include "abilities/AbilityAsset.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"

namespace Ashvane {

namespace {

struct Chain {
    int Length = 0;
    bool IsBroken = false;
    std::set<int> Told;  // ids of the abilities that have been logged
};

}  // namespace

ActionChain::ActionChain(const AbilityAsset& ability) {
    Chain& chain = Engine::PerWorld<Chain>();
    if (++chain.Length <= MaxLength) return;
    chain.IsBroken = true;
    if (!chain.Told.insert(ability.ID).second) return;
    const std::string text = fmt::format("The ability {} sets itself off without end: its actions stop after {} rounds",
                                         ability.ID, MaxLength);
    Engine::Log::Write(Engine::LogLevel::Error, text);
}

// All actions of a broken chain are dropped, because each of them could start the loop anew.
ActionChain::~ActionChain() {
    Chain& chain = Engine::PerWorld<Chain>();
    if (--chain.Length == 0) chain.IsBroken = false;
}

bool ActionChain::GoesOn() const { return !Engine::PerWorld<Chain>().IsBroken; }

}  // namespace Ashvane
