#include "engine/patch/Toll.h"

namespace Ashvane::Engine {

int Toll::Fee(int weight) const { return weight * 2; }

int Toll::Due() const { return Fee(Weight()) + 1; }

}  // namespace Ashvane::Engine
