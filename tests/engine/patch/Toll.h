#pragma once

#include "engine/base/Event.h"
#include "engine/loop/Routine.h"

namespace Ashvane::Engine {

// A class of the program that a patch will change.
class Toll {
public:
    int Fee(int weight) const;
    int Due() const;  // calls `Fee` from its own source file
    [[gnu::noinline]] int Weight() const { return 3; }
    int Refund() const;  // defined only in the patch
    int Fine() const;    // defined nowhere

    static Routine Raise(int* fee);  // in two steps

    // Their new versions need what only their own source file knows: a count, and a listener that is to be found again.
    static int Pay();
    static void Close(Event<>& payments);
};

}  // namespace Ashvane::Engine
