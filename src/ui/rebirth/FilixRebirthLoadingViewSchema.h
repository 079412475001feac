#pragma once

#include "ui/rebirth/IRebirthLoadingViewSchema.h"

namespace Ashvane {

// All other heroes turn into a ball, which the cat plays home.
class FilixRebirthLoadingViewSchema : public IRebirthLoadingViewSchema {
public:
    void Begin(RebirthLoadingView& view) override;
    Engine::Routine Perform(Engine::Ref<RebirthLoadingView> view) override;
};

}  // namespace Ashvane
