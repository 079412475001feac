#pragma once

#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include "engine/data/Describe.h"
#include "engine/data/OptionalRef.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"
#include "engine/ui/Pointer.h"

namespace Ashvane {

// A picture that can be clicked.
class ClickableGraphic : public Engine::Component, public Engine::PointerClick {
public:
    Engine::Event<> OnClicked;

    Engine::Image* TargetGraphic();  // the authored image, else the one on the same object, which this call remembers
    void OnPointerClick(Engine::Pointer&) override { OnClicked.Raise(); }

private:
    DESCRIBED(ClickableGraphic);
    Engine::OptionalRef<Engine::Image> m_TargetGraphic;
};

}  // namespace Ashvane
