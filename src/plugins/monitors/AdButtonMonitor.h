#pragma once

#include <functional>
#include <string>

#include "engine/scene/SceneObject.h"
#include "plugins/Fwd.h"
#include "plugins/rules/AdPlacementMonitor.h"

namespace Halvexkit {

// Sits on a button that offers an ad and reports each time that the offer has come before the player: the button can
// be seen and used. Asking changes nothing.
class AdButtonMonitor : public Engine::Component, public AdPlacementMonitor {
public:
    using CustomCheck = std::function<bool()>;  // the game's own condition; none is always met

    std::string placementId;

    void Bind(const std::string& placement, CustomCheck check);
    void Check() final;  // at most ten times a second of real time

protected:
    template <class T> static void BindTo(Engine::SceneObject& button, const std::string& placement, CustomCheck check);
    void OnWake() override;

    virtual bool MayOffer() const = 0;  // asked only while the button can be used
    virtual void Report() const = 0;

private:
    static void RefuseSecond();

    CustomCheck m_CustomCheck;
    bool m_ValidShould = false;  // reported, and still so
    float m_LastCheckTime = 0;
};

template <class T>
void AdButtonMonitor::BindTo(Engine::SceneObject& button, const std::string& placement, CustomCheck check) {
    if (button.Get<T>() != nullptr) return RefuseSecond();
    button.Add<T>().Bind(placement, std::move(check));
}

}  // namespace Halvexkit
