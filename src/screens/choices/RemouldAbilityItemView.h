/*
 * A card that adds a name and a description to `WishCard` and tells it which image shows the
 * wish's icon.
 */
#pragma once

#include "screens/choices/WishCard.h"

namespace Ashvane {

class RemouldAbilityItemView : public WishCard {
public:
    Engine::Ref<Engine::Text> TextAbilityName, TextAbilityDescription;
    Engine::Ref<Engine::Image> ImageAbilityIcon;

    void SetAbility(const Tables::GodWish* row, const Engine::Listener<>& loaded);

    Engine::Image& Icon() const override { return *ImageAbilityIcon; }
};

}  // namespace Ashvane
