#pragma once

#include "abilities/Fwd.h"
#include "screens/choices/QualityFrames.h"
#include "screens/choices/WishCard.h"

namespace Ashvane {

// A card with one of the hero's wishes and the levels that it would gain.
class AbilityIntensifyItemView : public WishCard {
public:
    QualityFrames ItemBorderDic;
    Engine::Ref<Engine::Text> TextAbilityName, TextAbilityType, TextAbilityDamage, TextAbilityDescription;
    Engine::Ref<Engine::Image> ImageAbilityIcon;
    Engine::Ref<Engine::Text> TextCurrentLevel, TextAddLevel;
    Engine::Ref<Engine::Image> ItemBtn;  // the card's frame
    Engine::Ref<Gameplay::GodWishAbility> Ability;

    void SetWishAbility(Gameplay::GodWishAbility* wish, int addedLevels, const Engine::Listener<>& loaded);

    Engine::Image& Icon() const override { return *ImageAbilityIcon; }
};

}  // namespace Ashvane
