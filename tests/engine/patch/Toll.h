#pragma once

namespace Ashvane::Engine {

// Something of the program that a patch will change.
class Toll {
public:
    int Fee(int weight) const;
    int Due() const;  // asks for the fee in its own source file
    [[gnu::noinline]] int Weight() const { return 3; }
    int Refund() const;  // only in the patch
};

}  // namespace Ashvane::Engine
