/*
 * Gives adapters a base that does nothing and is never ready until they override it, and a record
 * that ties one to its place and price.
 */
#pragma once

#include <memory>
#include <string>

#include "plugins/ads/AdsUnitDefine.h"

namespace Plexor {

enum class AdUnitProgress { Inited, Loading, Loaded, Watching, Watched };

// A base for adapters that load and play each unit separately.
class AdUnit {
public:
    virtual ~AdUnit() = default;
    virtual void Cache() {}
    virtual void Play() {}
    virtual bool IsReady() { return false; }
    virtual void Dispose() {}
    virtual std::string GetPlacement() { return {}; }

    AdUnitProgress m_Progress = AdUnitProgress::Inited;
    // Each unit starts with its own define, so this isn't null.
    std::shared_ptr<AdsUnitDefine> m_AdsUnitDefine = std::make_shared<AdsUnitDefine>();
    bool disposed = false;
};

struct AdPlacement {
    std::string m_PlacementId;
    float m_EcpmFloor = 0;
    std::shared_ptr<AdUnit> m_AdUnit;
};

}  // namespace Plexor
