#include "engine/data/Kinds.h"
#include "screens/profile/RoleProfileTabView.h"

namespace Ashvane {

// A page whose template is all there is to it.
class SeatProfile : public RoleProfileTabView {
public:
    void OnViewRoleChanged(int) override {}

protected:
    void OnShow() override { IsDataLoaded = true; }
    void OnHide() override {}
};

CONTENT_KIND(Engine::Component, SeatProfile);

}  // namespace Ashvane
