#include "engine/app/CheckContent.h"

#include <iostream>

#include <fmt/format.h>

#include "engine/assets/AssetStore.h"
#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/data/LaterKinds.h"

namespace Ashvane::Engine {

namespace {

struct ContentChecks {
    std::vector<void (*)(Faults&)> All;
};

}  // namespace

void AddContentCheck(void (*check)(Faults&)) { PerWorld<ContentChecks>().All.push_back(check); }

bool CheckContent(const Faults& found) {
    AssetStore& store = PerWorld<AssetStore>();
    const std::vector<std::string> addresses = store.Addresses();
    std::vector<Asset*> loaded;
    for (const std::string& address : addresses) {
        if (store.ComesLater(address)) continue;
        if (Asset* const asset = store.Hold(address)) loaded.push_back(asset);  // else it has said itself what is wrong
    }
    Faults faults;
    for (const auto check : PerWorld<ContentChecks>().All) check(faults);
    for (const std::string& text : faults.Texts) Log::Write(LogLevel::Error, text);
    const std::size_t broken = found.Texts.size() + store.MissedCount() + faults.Texts.size();
    for (Asset* const asset : loaded) store.Release(*asset);
    int later = 0;
    for (const auto& [kind, count] : LaterKinds::LeftOut()) later += count;
    std::cout << fmt::format("{} assets, {} broken; {} entries are of kinds that come later\n", addresses.size(),
                             broken, later);
    return broken == 0;
}

}  // namespace Ashvane::Engine
