#include "engine/patch/Toll.h"

// A patch whose class has a member more than the program's.
namespace Ashvane::Engine {

struct Purse {
    int Coins = 1, Notes = 0;
};

int Toll::Due() const { return Fee(Weight()) + Purse().Notes; }

}  // namespace Ashvane::Engine
