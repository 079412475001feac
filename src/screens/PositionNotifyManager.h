#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// Knows where on the screen the signs of `PositionNotifier` stand.
class PositionNotifyManager : public Engine::Component {
public:
    static PositionNotifyManager* Instance();  // none unless the battle screen is there

    Engine::Ref<Engine::RectTransform> ScreenRect;  // they stand at its edge

    bool IsInScreenRect(Engine::Vector2 pixel) const;

protected:
    void OnWake() override;
};

}  // namespace Ashvane
