#include "engine/patch/Toll.h"

// A patch that calls a function which the program doesn't have.
namespace Ashvane::Engine {

int Toll::Due() const { return Fee(Weight()) + Fine(); }

}  // namespace Ashvane::Engine
