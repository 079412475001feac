/*
 * Declares the monitor that adds no condition of its own to the base class's button checks and
 * supplies the offerwall's report.
 */
#pragma once

#include "plugins/monitors/AdButtonMonitor.h"

namespace Halvexkit {

// For buttons that open the offerwall.
class AdOfferWallPlacementMonitor : public AdButtonMonitor {
public:
    using AdButtonMonitor::Bind;
    static void Bind(Engine::SceneObject& button, const std::string& placement, CustomCheck check = {});

protected:
    bool MayOffer() const override { return true; }
    void Report() const override;
};

}  // namespace Halvexkit
