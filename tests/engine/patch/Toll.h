#pragma once

namespace Ashvane::Engine {

// A class of the program that a patch will change.
class Toll {
public:
    int Fee(int weight) const;
    int Due() const;  // calls `Fee` from its own source file
    [[gnu::noinline]] int Weight() const { return 3; }
    int Refund() const;  // defined only in the patch
};

}  // namespace Ashvane::Engine
