#pragma once

#include "abilities/Fwd.h"
#include "engine/data/OptionalRef.h"
#include "engine/render/Fwd.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"
#include "engine/ui/Pointer.h"
#include "screens/RowPicture.h"

namespace Ashvane {

// A slot for the wish that changes one of the hero's attacks. A tap opens the wish's details.
class MainAbilityProfileItem : public Engine::Component, public Engine::PointerClick {
public:
    Engine::Ref<Engine::Image> ImageAbilityIcon, ImageQualityBorder;
    Engine::OptionalRef<Engine::Text> TextSlotName;  // unused
    Engine::Ref<Engine::Text> TextAbilityName, TextAbilityLevel;

    void SetAbility(Gameplay::GodWishAbility* wishInstance);  // none for a free slot

    void OnPointerClick(Engine::Pointer&) override;

private:
    void ShowWish(const Gameplay::GodWishAbility& wish);
    void ShowFree();

    Engine::Ref<Gameplay::GodWishAbility> m_GodWish;
    Engine::Ref<Engine::Sprite> m_DefaultIcon;  // icon of a free slot
    RowPicture m_Icon;
};

}  // namespace Ashvane
