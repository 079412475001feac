#pragma once

#include "engine/render/Fwd.h"
#include "plugins/monitors/AdButtonMonitor.h"

namespace Halvexkit {

// Of buttons that offer a film. Besides, they must lie on the screen, and the rules must allow a film there.
class AdRewardedVideoPlacementMonitor : public AdButtonMonitor {
public:
    using AdButtonMonitor::Bind;
    static void Bind(Engine::SceneObject& button, const std::string& placement, CustomCheck check = {});
    static void BindUICamera(Engine::Camera* camera);  // that shows the buttons; without one nothing is reported

protected:
    bool MayOffer() const override;
    void Report() const override;

private:
    bool InsideScree() const;
};

}  // namespace Halvexkit
