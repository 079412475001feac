/*
 * Loads the catalogue of abilities once per world and finds abilities in it by id. `Preload`
 * starts the request, and `Keep` receives the result, builds the map and only then stores the
 * catalogue, so `TryGet` finds nothing before the map is complete.
 */
#include "abilities/AbilityCatalogue.h"

#include "abilities/AbilityAsset.h"
#include "core/assets/AddressableUtility.h"
#include "engine/assets/AssetReferences.h"
#include "engine/assets/Held.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Kinds.h"

DESCRIBE(Ashvane::AbilityCatalogue, (), Abilities);

namespace Ashvane {

CONTENT_KIND(Engine::Asset, AbilityCatalogue);

struct LoadedAbilityCatalogue {
    Engine::Held<AbilityCatalogue> Catalogue;
    bool IsLoading = false;
};

namespace {

void Keep(AbilityCatalogue* catalogue) {
    LoadedAbilityCatalogue& loaded = Engine::PerWorld<LoadedAbilityCatalogue>();
    // Cleared after a failure too; otherwise actors would wait forever and `Preload` could not try
    // again.
    loaded.IsLoading = false;
    if (catalogue == nullptr) {
        const std::string address(AbilityCatalogue::CatalogueAddress);
        return Engine::Log::Write(Engine::LogLevel::Error,
                                  "There are no abilities: \"" + address + "\" can't be loaded");
    }
    catalogue->InitializeMap();
    loaded.Catalogue = Engine::Held(catalogue);
}

}  // namespace

void AbilityCatalogue::Preload() {
    LoadedAbilityCatalogue& loaded = Engine::PerWorld<LoadedAbilityCatalogue>();
    if (loaded.Catalogue || loaded.IsLoading) return;
    // Set before the request, since `Keep` clears it: set afterwards, it would stay true if the
    // load finished at once.
    loaded.IsLoading = true;
    AddressableUtility::LoadObject(CatalogueAddress, Engine::Bind<&Keep>());
}

bool AbilityCatalogue::IsLoading() { return Engine::PerWorld<LoadedAbilityCatalogue>().IsLoading; }

void AbilityCatalogue::InitializeMap() {
    m_Map.reserve(Abilities.size());
    for (const auto& ability : Abilities) {
        // Empty references are skipped. The assignment replaces an earlier entry with the same id,
        // where `emplace` would keep it.
        if (ability) m_Map[ability->ID] = ability.Get();
    }
}

const AbilityAsset* AbilityCatalogue::TryGet(int id) {
    const AbilityCatalogue* const catalogue = Engine::PerWorld<LoadedAbilityCatalogue>().Catalogue.Get();
    // Ids begin at 1, so a descriptor left at its default of 0 finds nothing.
    if (id <= 0 || catalogue == nullptr) return nullptr;
    const auto found = catalogue->m_Map.find(id);
    return found != catalogue->m_Map.end() ? found->second : nullptr;
}

}  // namespace Ashvane
