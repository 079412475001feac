/*
 * Swaps an image's sprite for on and off. There is nothing between the two states, so the ordinary
 * and the immediate change do the same.
 */
#include "engine/assets/AssetReferences.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "screens/feedback/InteractionTransition.h"

namespace Ashvane {

class ImageSpriteTransition : public InteractionTransition {
public:
    Engine::Ref<Engine::Image> TargetImage;
    bool AutoSetNativeSize = false;
    Engine::Ref<Engine::Sprite> SpriteOn, SpriteOff;

    bool CanTransition() const override { return bool(TargetImage); }
    void DoStateTransition(bool isOn) override { ImmediatelyTransition(isOn); }
    void ImmediatelyTransition(bool isOn) override {
        TargetImage->Picture = isOn ? SpriteOn : SpriteOff;
        // Has to follow the new picture, since the native size is that of the sprite being shown.
        if (AutoSetNativeSize) TargetImage->SetNativeSize();
    }
};

DESCRIBE(ImageSpriteTransition, (), TargetImage, AutoSetNativeSize, SpriteOn, SpriteOff);

CONTENT_KIND(Engine::Component, ImageSpriteTransition);

}  // namespace Ashvane
