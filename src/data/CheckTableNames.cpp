#include "data/CheckTableNames.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/assets/AssetStore.h"
#include "engine/assets/ContentNotes.h"
#include "engine/assets/DataAssets.h"
#include "engine/assets/Held.h"
#include "engine/assets/Template.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Json.h"
#include "engine/data/Kinds.h"
#include "engine/ui/Typeface.h"

namespace Ashvane {

namespace {

// Whether the asset is of the kind, or a template whose root has such a component.
bool IsOf(const Engine::Asset& asset, const std::string& kind) {
    const auto* const entry = Engine::Kinds<Engine::Asset>::Of(asset);
    const auto* const figure = dynamic_cast<const Engine::Template*>(&asset);
    return entry == nullptr || entry->Name.starts_with(kind) ||
           (figure != nullptr && std::ranges::any_of(figure->Original().Components(), [&](const auto& component) {
                const auto* const part = Engine::Kinds<Engine::Component>::Of(*component);
                return part != nullptr && part->Name == kind;
            }));
}

}  // namespace

void CheckTableNames(Engine::Faults& faults) {
    const auto file = Engine::Held<Engine::BytesAsset>::Now("TableNames");
    if (!file) return;
    Engine::AssetStore& store = Engine::PerWorld<Engine::AssetStore>();
    Engine::ContentNotes& notes = Engine::PerWorld<Engine::ContentNotes>();
    const Engine::Json names = Engine::Json::Parse(file->Bytes, "TableNames", faults);
    for (const Engine::Json& name : names.Items()) {
        const std::string address = name["address"].ValueText(), place = name["place"].ValueText();
        Engine::PerWorld<Engine::Typeface>().CheckLetters(name["text"].ValueText(), place, faults);
        if (name.Has("english")) notes.Texts.push_back({name["english"].ValueText(), place});
        if (address.empty()) continue;
        store.Expect(address, place);
        const auto asset = Engine::Held<Engine::Asset>::Now(address);
        const std::string wanted = name["kind"].ValueText();
        if (!asset || IsOf(*asset.Get(), wanted)) continue;  // a failed load was already reported
        const std::string& kind = Engine::Kinds<Engine::Asset>::Of(*asset.Get())->Name;
        faults.AddAt(place, fmt::format("\"{}\" is of the kind {}, not {}", address, kind, wanted));
    }
}

}  // namespace Ashvane
