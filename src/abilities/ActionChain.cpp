#include "abilities/ActionChain.h"

#include <set>

#include <fmt/format.h>

#include "abilities/AbilityAsset.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"

namespace Ashvane {

struct RunningActionChain {
    int Length = 0;
    bool IsBroken = false;
    std::set<int> Told;  // ids of the abilities that have been logged
};

ActionChain::ActionChain(const AbilityAsset& ability) {
    RunningActionChain& chain = Engine::PerWorld<RunningActionChain>();
    if (++chain.Length <= MaxLength) return;
    chain.IsBroken = true;
    if (!chain.Told.insert(ability.ID).second) return;
    const std::string text = fmt::format("The ability {} sets itself off without end: its actions stop after {} rounds",
                                         ability.ID, MaxLength);
    Engine::Log::Write(Engine::LogLevel::Error, text);
}

// All actions of a broken chain are dropped, because each of them could start the loop anew.
ActionChain::~ActionChain() {
    RunningActionChain& chain = Engine::PerWorld<RunningActionChain>();
    if (--chain.Length == 0) chain.IsBroken = false;
}

bool ActionChain::GoesOn() const { return !Engine::PerWorld<RunningActionChain>().IsBroken; }

}  // namespace Ashvane
