#pragma once

#include "ui/rebirth/IRebirthLoadingViewSchema.h"

namespace Ashvane {

// The hero Artemis turns into her cat and walks home.
class ArtemisRebirthLoadingViewSchema : public IRebirthLoadingViewSchema {
public:
    void Begin(RebirthLoadingView& view) override;
    Engine::Routine Perform(Engine::Ref<RebirthLoadingView> view) override;
};

}  // namespace Ashvane
