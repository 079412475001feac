#pragma once

#include "engine/base/Event.h"
#include "engine/data/OptionalRef.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Selectable.h"

namespace Ashvane::Engine {

class Toggle : public Selectable {
public:
    OptionalRef<SceneObject> Tick;  // active while the toggle is on

    bool On() const { return m_On; }
    void SetOn(bool on);
    Event<bool> Changed;

protected:
    void OnWake() override;
    void Act(PointerChange change, Pointer& pointer) override;

private:
    DESCRIBED(Toggle);
    bool m_On = false;
};

}  // namespace Ashvane::Engine
