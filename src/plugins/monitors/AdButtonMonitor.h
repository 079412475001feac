#pragma once

#include <functional>
#include <string>

#include "engine/scene/SceneObject.h"
#include "plugins/Fwd.h"
#include "plugins/rules/AdPlacementMonitor.h"

namespace Halvexkit {

// A component for a button that offers an ad. It reports each time that the offer becomes available to the player: the
// button is visible and usable, and the rules allow the ad.
class AdButtonMonitor : public Engine::Component, public AdPlacementMonitor {
public:
    using CustomCheck = std::function<bool()>;  // a condition of the game; without one it is met

    std::string placementId;

    void Bind(const std::string& placement, CustomCheck check);
    void Check() final;  // acts at most ten times a second of real time

protected:
    template <class T> static void BindTo(Engine::SceneObject& button, const std::string& placement, CustomCheck check);
    void OnWake() override;

    virtual bool MayOffer() const = 0;  // called only while the button is usable
    virtual void Report() const = 0;

private:
    static void RefuseSecond();

    CustomCheck m_CustomCheck;
    bool m_ValidShould = false;  // the current offer has been reported
    float m_LastCheckTime = 0;
};

template <class T>
void AdButtonMonitor::BindTo(Engine::SceneObject& button, const std::string& placement, CustomCheck check) {
    if (button.Get<T>() != nullptr) return RefuseSecond();
    button.Add<T>().Bind(placement, std::move(check));
}

}  // namespace Halvexkit
