#pragma once

#include "engine/render/Fwd.h"
#include "plugins/monitors/AdButtonMonitor.h"

namespace Halvexkit {

// For buttons that offer a video. They must also lie on the screen, and the rules must allow a video at their place.
class AdRewardedVideoPlacementMonitor : public AdButtonMonitor {
public:
    using AdButtonMonitor::Bind;
    static void Bind(Engine::SceneObject& button, const std::string& placement, CustomCheck check = {});
    // The camera that draws the buttons. Without it nothing is reported.
    static void BindUICamera(Engine::Camera* camera);

protected:
    bool MayOffer() const override;
    void Report() const override;

private:
    bool InsideScree() const;
};

}  // namespace Halvexkit
