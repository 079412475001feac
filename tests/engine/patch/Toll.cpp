#include "engine/patch/Toll.h"

namespace Ashvane::Engine {

int Toll::Fee(int weight) const { return weight * 2; }

int Toll::Due() const { return Fee(Weight()) + 1; }

Routine Toll::Raise(int* fee) {
    *fee += 1;
    co_yield Wait::Frame();
    *fee += 1;
}

int Toll::Pay() { return 0; }

void Toll::Close(Event<>& payments) { payments.Raise(); }

}  // namespace Ashvane::Engine
