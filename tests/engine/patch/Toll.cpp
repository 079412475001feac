#include "engine/patch/Toll.h"

#include "engine/base/PerWorld.h"

namespace Ashvane::Engine {

namespace {

struct Ledger {
    int Payments = 0;
};

const std::vector<int> Prices = {1, 2};

int Surcharge(int weight) { return weight * 2; }

void Print() {}

}  // namespace

class Penny : public Coin {
    int Worth() const override { return 1; }
};

struct Purse {
    int Coins = 1;
};

int Toll::Fee(int weight) const { return Surcharge(weight); }

int Toll::Due() const { return Fee(Weight()) + Purse().Coins; }

int Toll::Tip() const { return Prices[0]; }

std::unique_ptr<Coin> Toll::Change() { return std::make_unique<Penny>(); }

Routine Toll::Raise(int* fee) {
    *fee += 1;
    co_yield Wait::Frame();
    *fee += 1;
}

void Toll::Watch(Event<>& payments) { payments.Add(Bind<&Toll::OnPaid>(*this)); }

int Toll::Ignore(Event<>& payments) {
    payments.Remove(Bind<&Toll::OnPaid>(*this));
    return 1;
}

int Toll::Pay() const { return PerWorld<Ledger>().Payments++; }

void Toll::Log(Event<>& payments) { payments.Add(Bind<&Print>()); }

}  // namespace Ashvane::Engine
