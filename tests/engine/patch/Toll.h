#pragma once

#include <memory>

#include "engine/base/Event.h"
#include "engine/loop/Routine.h"

namespace Ashvane::Engine {

class Coin {
public:
    virtual ~Coin() = default;
    virtual int Worth() const = 0;
    virtual int Weight() const { return 2; }
};

// A class of the program that patches change.
class Toll : public Tracked {
public:
    int Fee(int weight) const;
    int Due() const;
    int Weight() const { return 3; }
    int Tip() const;
    int Fine() const;  // defined nowhere
    int Pay() const;

    static std::unique_ptr<Coin> Change();
    static Routine Raise(int* fee);  // in two steps

    void Watch(Event<>& payments);
    int Ignore(Event<>& payments);
    void OnPaid() { Payments++; }
    static void Log(Event<>& payments);

    int Payments = 0;
};

}  // namespace Ashvane::Engine
