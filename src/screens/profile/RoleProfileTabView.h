#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

class RoleProfileView;

// A page of the profile.
class RoleProfileTabView : public Engine::Component {
public:
    Engine::Ref<RoleProfileView> HostView;
    bool IsDataLoaded = false;  // for pages that are filled only once while the profile is open

    void Show() {
        OnShow();
        Object().SetActive(true);
    }
    void Hide() {
        Object().SetActive(false);
        OnHide();
    }
    void OnClose() { IsDataLoaded = false; }

    virtual void OnViewRoleChanged(int roleID) = 0;  // called only for the selected page

protected:
    virtual void OnShow() = 0;
    virtual void OnHide() = 0;
};

}  // namespace Ashvane
