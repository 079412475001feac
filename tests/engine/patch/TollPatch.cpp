#include "engine/base/PerWorld.h"
#include "engine/patch/PatchFile.h"
#include "engine/patch/Toll.h"

// The code of the test's patch. The program is linked without it.
namespace Ashvane::Engine {

namespace {

struct Ledger {
    int Payments = 0;
};

[[gnu::noinline]] Ledger& Book() { return PerWorld<Ledger>(); }

void OnPaid() { Toll::Pay(); }

}  // namespace

[[gnu::noinline]] static int Surcharge(int weight) { return weight * 98; }

int Toll::Fee(int weight) const {
    const auto twice = [](int number) __attribute__((noinline)) { return number * 2; };
    return twice(weight) + Surcharge(weight);
}

int Toll::Refund() const { return Weight(); }

Routine Toll::Raise(int* fee) {
    *fee += 10;
    co_yield Wait::Frame();
    *fee += 10;
}

int Toll::Pay() { return Book().Payments += 2; }

void Toll::Close(Event<>& payments) { payments.Remove(Bind<&OnPaid>()); }

std::string OwnBuildId() { return "another"; }

}  // namespace Ashvane::Engine
