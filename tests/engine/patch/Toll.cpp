#include "engine/patch/Toll.h"

namespace Ashvane::Engine {

struct Purse {
    int Coins = 1;
};

int Toll::Fee(int weight) const { return weight * 2; }

int Toll::Due() const { return Fee(Weight()) + Purse().Coins; }

Routine Toll::Raise(int* fee) {
    *fee += 1;
    co_yield Wait::Frame();
    *fee += 1;
}

int Toll::Pay() { return 0; }

void Toll::Close(Event<>& payments) { payments.Raise(); }

}  // namespace Ashvane::Engine
