#pragma once

#include "data/rows/Enumerations.h"
#include "engine/base/Maths.h"

namespace Ashvane {

// The effect at the place where a monster died.
class MonsterDeathEfGenerator {
public:
    // The effect appears some frames later.
    static void GenerateEf(Tables::BodyType bodyType, Engine::Vector3 position);
};

}  // namespace Ashvane
