#pragma once

#include "data/rows/Enumerations.h"
#include "engine/base/Maths.h"

namespace Ashvane {

// What remains of a monster for a moment.
class MonsterDeathEfGenerator {
public:
    static void GenerateEf(Tables::BodyType bodyType, Engine::Vector3 position);  // it comes some frames later
};

}  // namespace Ashvane
