#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

// A tab of the developers' panel.
class GmTabViewBase : public Engine::Component {
public:
    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }

protected:
    virtual void InitData() = 0;  // called once, before the tab is shown
    virtual void OnShow() {}      // also when the panel opens again

    void OnWake() final { InitData(); }
    void OnEnable() final { OnShow(); }
};

}  // namespace Ashvane
