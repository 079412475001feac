#pragma once

#include <string>

#include "abilities/Fwd.h"
#include "data/rows/GodWish.h"
#include "engine/base/Ref.h"
#include "engine/render/Fwd.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"
#include "screens/RowPicture.h"

namespace Ashvane {

// A card that says everything about one wish.
class AbilityDetailItemView : public Engine::Component {
public:
    struct SpriteDic {
        Engine::Ref<Engine::Sprite> QualityWhite, QualityBlue, QualityPurple, QualityOrange, QualityRed, QualityDouble;
    };

    Engine::Ref<Engine::Text> TextAbilityName, TextAbilityDamage, TextAbilityDescription, TextAbilitySpecialEffect;
    Engine::Ref<Engine::Image> ImageAbilityIcon, ImageBorder;
    Engine::Ref<Engine::Text> TextAbilityType;
    SpriteDic ItemBorderDic;

    void SetWish(const Gameplay::GodWishAbility& wish);
    Engine::Ref<Engine::Sprite> GetQualityBorder(Tables::WishType wishType, int quality) const;

private:
    static std::string GetShownValue(const Gameplay::GodWishAbility& wish);

    RowPicture m_Icon;
};

}  // namespace Ashvane
