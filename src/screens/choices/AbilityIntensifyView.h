#pragma once

#include "screens/choices/RewardChooseView.h"

namespace Ashvane {

// Up to three wishes that the hero owns, of which one rises.
class AbilityIntensifyView : public RewardChooseView {
public:
    AbilityIntensifyView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    void SetGuava(IntensifyGuava& guava);  // then it shows itself

protected:
    void SetAbilityItems(const Engine::Listener<>& loaded) override;
    void Take(WishCard& chosen) override;

private:
    static int IntensifyLevel();  // levels that a wish gains in this room
};

}  // namespace Ashvane
