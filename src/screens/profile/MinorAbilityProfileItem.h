#pragma once

#include "abilities/Fwd.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"
#include "engine/ui/Pointer.h"
#include "screens/RowPicture.h"

namespace Ashvane {

// A place for one of the hero's minor wishes. A tap opens the wish's details.
class MinorAbilityProfileItem : public Engine::Component, public Engine::PointerClick {
public:
    Engine::Ref<Engine::Image> ImageAbilityIcon, ImageQualityBorder;
    Engine::Ref<Engine::Text> TextLevel;

    void SetAbility(Gameplay::GodWishAbility& wishInstance);
    void Clear();  // shows an empty place

    void OnPointerClick(Engine::Pointer&) override;

private:
    Engine::Ref<Gameplay::GodWishAbility> m_GodWish;
    RowPicture m_Icon;
};

}  // namespace Ashvane
