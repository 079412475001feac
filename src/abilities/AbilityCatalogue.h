#pragma once

#include <string_view>
#include <unordered_map>
#include <vector>

#include "abilities/Fwd.h"
#include "engine/assets/Asset.h"
#include "engine/base/Ref.h"

namespace Ashvane {

// Every ability by its id. Loaded once, at the start of the game: until it is there nobody can get any.
class AbilityCatalogue : public Engine::Asset {
public:
    static constexpr std::string_view CatalogueAddress = "AbilityCatalogue";

    static void Preload();    // goes on in later frames; after a failure it may be tried again
    static bool IsLoading();  // whoever sets up actors waits until it isn't

    static const AbilityAsset* TryGet(int id);  // none of that id, or no catalogue

    std::vector<Engine::Ref<AbilityAsset>> Abilities;  // of two with one id the later one counts

    void InitializeMap();

private:
    std::unordered_map<int, const AbilityAsset*> m_Map;
};

}  // namespace Ashvane
