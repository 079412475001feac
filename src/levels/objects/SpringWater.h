#pragma once

#include "levels/objects/InteractiveObject.h"

namespace Ashvane {

// A spring that heals the hero once.
class SpringWater : public InteractiveObject {
public:
    float RecoverHealth = 50;

    ObjectType GetObjectType() const override { return ObjectType::Operation; }
    void OnTriggered() override;
    void InvokeInteractiveEvent() override;
};

}  // namespace Ashvane
