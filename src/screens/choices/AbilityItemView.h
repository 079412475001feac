#pragma once

#include "engine/data/OptionalRef.h"
#include "levels/run/GodWishDataHandler.h"
#include "screens/choices/QualityFrames.h"
#include "screens/choices/WishCard.h"

namespace Ashvane {

// A card with a wish that a god offers. If it would replace one of the hero's wishes, a tap on that one's icon compares
// the two.
class AbilityItemView : public WishCard {
public:
    struct BaseInfo {
        Engine::Ref<Engine::Text> TextAbilityName, TextAbilityType, TextAbilityDamage, TextAbilityDescription;
        Engine::Ref<Engine::Image> ImageAbilityIcon, ImageBorder;
    };
    struct ExtraInfo {
        Engine::Ref<Engine::SceneObject> Root;
        Engine::Ref<Engine::Image> ReplaceItem, ImageReplaceAbilityIcon;
        Engine::Ref<Engine::SceneObject> SpecialDesItem;
        Engine::OptionalRef<Engine::Text> TextSpecialEffectDes;  // unused
        Engine::Ref<Gameplay::GodWishAbility> OriginWish;        // the wish that would be replaced
    };

    BaseInfo ViewBaseInfo;
    ExtraInfo ViewExtraInfo;
    QualityFrames ItemBorderDic, IconBorderDic;  // frames for the card, and for the wish that would be replaced
    GodWishDataHandler::Offer Ability;

    void SetWishAbility(const GodWishDataHandler::Offer& offer, const Engine::Listener<>& loaded);

    Engine::Image& Icon() const override { return *ViewBaseInfo.ImageAbilityIcon; }

protected:
    void OnWake() override;

private:
    void ShowReplaced();
    void OpenReplaceDetailView();

    RowPicture m_ReplacedIcon;
};

}  // namespace Ashvane
