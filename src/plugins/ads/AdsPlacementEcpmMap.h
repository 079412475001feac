#pragma once

#include <map>
#include <string>

#include "engine/base/PerWorld.h"

namespace Plexor {

// The lowest prices of the game's places, for code that knows them.
class AdsPlacementEcpmMap {
public:
    static AdsPlacementEcpmMap& Instance() { return Ashvane::Engine::PerWorld<AdsPlacementEcpmMap>(); }

    void Put(const std::string& placement, float ecpm) {
        if (placement != "0") m_PlacementEcpmMap[placement] = ecpm;
    }
    float GetEcpmFloor(const std::string& placement) const {  // 0 for an unknown place
        const auto found = m_PlacementEcpmMap.find(placement);
        return found != m_PlacementEcpmMap.end() ? found->second : 0;
    }

private:
    std::map<std::string, float> m_PlacementEcpmMap;
};

}  // namespace Plexor
