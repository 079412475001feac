#pragma once

#include "combat/damage/IDamageCreator.h"
#include "combat/damage/IDamageMaker.h"
#include "combat/damage/IDamageTaker.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// A creature that fights: the hero or a monster.
class Actor : public Engine::Component, public IDamageTaker, public IDamageMaker, public IDamageCreator {
public:
    virtual Tables::BodyType BodyType() const = 0;
};

}  // namespace Ashvane
