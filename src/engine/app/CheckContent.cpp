#include "engine/app/CheckContent.h"

#include <iostream>

#include <fmt/format.h>

#include "engine/assets/AssetStore.h"
#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/data/LaterKinds.h"

namespace Ashvane::Engine {

bool CheckContent(const Faults& found) {
    int broken = int(found.Texts.size());
    AssetStore& store = PerWorld<AssetStore>();
    const std::vector<std::string> addresses = store.Addresses();
    for (const std::string& address : addresses) {
        if (!store.ComesLater(address) && store.Hold(address) == nullptr) broken++;  // which says itself what is wrong
    }
    int later = 0;
    for (const auto& [kind, count] : LaterKinds::LeftOut()) later += count;
    std::cout << fmt::format("{} assets, {} broken; {} entries are of kinds that come later\n", addresses.size(),
                             broken, later);
    return broken == 0;
}

}  // namespace Ashvane::Engine
