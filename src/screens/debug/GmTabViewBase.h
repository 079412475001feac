#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

// One function of the developers' panel.
class GmTabViewBase : public Engine::Component {
public:
    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }

protected:
    virtual void InitData() = 0;  // once, before it is seen
    virtual void OnShow() {}      // also when the panel opens again

    void OnWake() final { InitData(); }
    void OnEnable() final { OnShow(); }
};

}  // namespace Ashvane
