#include "engine/patch/Toll.h"

// The code of the test's patch. The program is linked without it.
namespace Ashvane::Engine {

[[gnu::noinline]] static int Surcharge(int weight) { return weight * 98; }

int Toll::Fee(int weight) const { return weight * 2 + Surcharge(weight); }

int Toll::Refund() const { return Weight(); }

}  // namespace Ashvane::Engine
