#pragma once

#include <vector>

#include "engine/assets/AssetAddress.h"
#include "engine/audio/Fwd.h"
#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include "engine/render/Fwd.h"
#include "engine/ui/Selectable.h"

namespace Ashvane {

// A button for the fight. It acts as soon as a finger touches it or slides onto it.
class ActionButton : public Engine::Selectable {
public:
    Engine::AddressOf<Engine::AudioClip> ActionSound;
    std::vector<Engine::Ref<Engine::ParticleSystem>> ClickEffects;

    Engine::Event<bool> OnButtonClick;  // true: pressed, false: released

protected:
    void Act(Engine::PointerChange change, Engine::Pointer& pointer) override;
    void OnDisable() override { OnButtonClick.Raise(false); }
    void OnFocus(bool focused) override;

private:
    void Press();
};

}  // namespace Ashvane
