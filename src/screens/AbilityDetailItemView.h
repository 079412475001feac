/*
 * Holds the card's texts and pictures, which content files fill in by name, and one entry point
 * that writes a wish into them.
 */
#pragma once

#include "abilities/Fwd.h"
#include "engine/data/OptionalRef.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"
#include "screens/RowPicture.h"
#include "screens/choices/QualityFrames.h"

namespace Ashvane {

// A card with all details of one of the hero's wishes.
class AbilityDetailItemView : public Engine::Component {
public:
    Engine::Ref<Engine::Text> TextAbilityName, TextAbilityDamage, TextAbilityDescription;
    Engine::OptionalRef<Engine::Text> TextAbilitySpecialEffect;  // unused
    Engine::Ref<Engine::Image> ImageAbilityIcon, ImageBorder;
    Engine::Ref<Engine::Text> TextAbilityType;
    // Source of the picture for `ImageBorder`.
    QualityFrames ItemBorderDic;

    // The `Ref` fields above have to be set before this call, which uses them unchecked.
    void SetWish(const Gameplay::GodWishAbility& wish);

private:
    static float GetValue(const Gameplay::GodWishAbility& wish);

    RowPicture m_Icon;
};

}  // namespace Ashvane
