#include "engine/app/CheckContent.h"

#include <iostream>
#include <set>
#include <string>

#include <fmt/format.h>

#include "engine/animation/Animator.h"
#include "engine/animation/Rig.h"
#include "engine/animation/StateMachine.h"
#include "engine/app/Start.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/Template.h"
#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"
#include "engine/data/LaterKinds.h"

namespace Ashvane::Engine {

namespace {

struct ContentChecks {
    std::vector<void (*)(Faults&)> All;
};

// The mistakes that the log tells of.
struct Told : Tracked {
    std::set<std::string> Lines;

    Told() { Log::Written().Add(Bind<&Told::Keep>(*this)); }
    void Keep(const std::string& text, const std::string& stack, LogLevel level) {
        if (level != LogLevel::Log) Lines.insert(text);
    }
};

// Whoever moves parts of a figure that aren't there says so.
void CheckMachines(const Asset& asset) {
    const auto* const figure = dynamic_cast<const Template*>(&asset);
    if (figure == nullptr) return;
    for (const Animator* const animator : figure->Original().Below<Animator>(true)) {
        if (animator->Machine) Rig(animator->Object(), *animator->Machine);
    }
}

}  // namespace

void AddContentCheck(void (*check)(Faults&)) { PerWorld<ContentChecks>().All.push_back(check); }

bool CheckContent(const Faults& found) {
    const Told told;
    AssetStore& store = PerWorld<AssetStore>();
    const std::vector<std::string> addresses = store.Addresses();
    std::vector<Asset*> loaded;
    for (const std::string& address : addresses) {
        if (store.ComesLater(address)) continue;
        if (Asset* const asset = store.Hold(address)) loaded.push_back(asset);  // else it has said itself what is wrong
    }
    for (const Asset* const asset : loaded) CheckMachines(*asset);
    Faults faults;
    CheckFirstScenes(faults);
    for (const auto check : PerWorld<ContentChecks>().All) check(faults);
    for (const std::string& text : faults.Texts) Log::Write(LogLevel::Error, text);
    const std::size_t mistakes = found.Texts.size() + told.Lines.size();
    for (Asset* const asset : loaded) store.Release(*asset);
    int later = 0;
    for (const auto& [kind, count] : LaterKinds::LeftOut()) later += count;
    std::cout << fmt::format("{} assets, {} mistake{}; {} entries are of kinds that come later\n", addresses.size(),
                             mistakes, mistakes == 1 ? "" : "s", later);
    return mistakes == 0;
}

}  // namespace Ashvane::Engine
