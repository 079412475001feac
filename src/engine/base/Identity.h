#pragma once

#include <atomic>

namespace Ashvane::Engine {

// Says whether a thing is still there. It outlives the thing: slots are used again, ids never are.
struct Identity {
    std::atomic<int> Id{0};        // 0 while nothing lives here
    std::atomic<unsigned> Run{0};  // grows each time a pooled thing goes back to its pool
};

// One memory of "that thing, in that run", without its type.
struct IdentityMark {
    const Identity* Slot = nullptr;
    int Id = 0;
    unsigned Run = 0;

    bool Alive() const { return Slot != nullptr && Slot->Id.load(std::memory_order_relaxed) == Id; }
    bool SameRun() const { return Alive() && Slot->Run.load(std::memory_order_relaxed) == Run; }
    bool operator==(const IdentityMark& other) const { return Id == other.Id && Run == other.Run; }
};

}  // namespace Ashvane::Engine
