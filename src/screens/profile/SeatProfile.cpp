#include "engine/data/Kinds.h"
#include "screens/profile/RoleProfileTabView.h"

namespace Ashvane {

// A page without any behaviour besides its template.
class SeatProfile : public RoleProfileTabView {
public:
    void OnViewRoleChanged(int) override {}

protected:
    void OnShow() override { IsDataLoaded = true; }
    void OnHide() override {}
};

CONTENT_KIND(Engine::Component, SeatProfile);

}  // namespace Ashvane
