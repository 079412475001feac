#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Ashvane {

// A wish that the hero owns; a tap takes it from him.
class GmViewAndDepriveBtn : public Engine::Component {
public:
    Engine::Ref<Engine::Button> TargetButton;
    Engine::Ref<Engine::Text> TargetText;

    void SetGodWish(int wishId);  // and shows it

protected:
    void OnWake() override;

private:
    void Deprive();

    int m_GodWishId = 0;
};

}  // namespace Ashvane
