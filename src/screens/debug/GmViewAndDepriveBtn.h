#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Ashvane {

// A button for one of the hero's wishes; a tap removes the wish.
class GmViewAndDepriveBtn : public Engine::Component {
public:
    Engine::Ref<Engine::Button> TargetButton;
    Engine::Ref<Engine::Text> TargetText;

    void SetGodWish(int wishId);  // also shows the button

protected:
    void OnWake() override;

private:
    void Deprive();

    int m_GodWishId = 0;
};

}  // namespace Ashvane
