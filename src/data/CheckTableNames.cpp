#include "data/CheckTableNames.h"

#include <fmt/format.h>

#include "engine/assets/AssetStore.h"
#include "engine/assets/DataAssets.h"
#include "engine/assets/Held.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Json.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

void CheckTableNames(Engine::Faults& faults) {
    const auto file = Engine::Held<Engine::BytesAsset>::Now("TableNames");
    if (!file) return;
    Engine::AssetStore& store = Engine::PerWorld<Engine::AssetStore>();
    const Engine::Json names = Engine::Json::Parse(file->Bytes, "TableNames", faults);
    for (const Engine::Json& name : names.Items()) {
        const std::string address = name["address"].ValueText(), place = name["place"].ValueText();
        store.Expect(address, place);
        Engine::Asset* const asset = store.Hold(address);
        if (asset == nullptr) continue;  // the failed load was already reported
        const std::string kind = name["kind"].ValueText();
        const auto* const entry = Engine::Kinds<Engine::Asset>::Of(*asset);
        if (entry != nullptr && !entry->Name.starts_with(kind)) {
            faults.Texts.push_back(
                fmt::format("{}: \"{}\" is of the kind {}, not {}", place, address, entry->Name, kind));
        }
        store.Release(*asset);
    }
}

}  // namespace Ashvane
