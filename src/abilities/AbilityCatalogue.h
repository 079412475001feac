#pragma once

#include <string_view>
#include <unordered_map>
#include <vector>

#include "abilities/Fwd.h"
#include "engine/assets/Asset.h"
#include "engine/base/Ref.h"

namespace Ashvane {

// All authored abilities by their id. Loaded once, at the start of the game; no ability can be created before.
class AbilityCatalogue : public Engine::Asset {
public:
    static constexpr std::string_view CatalogueAddress = "AbilityCatalogue";

    static void Preload();    // loads over several frames; may be called again after a failure
    static bool IsLoading();  // actors are set up once this is false

    static const AbilityAsset* TryGet(int id);  // none for an unknown id and without a catalogue

    std::vector<Engine::Ref<AbilityAsset>> Abilities;  // when two abilities have the same id, the later one is used

    void InitializeMap();

private:
    std::unordered_map<int, const AbilityAsset*> m_Map;
};

}  // namespace Ashvane
