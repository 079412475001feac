#pragma once

#include <atomic>

namespace Ashvane::Engine {

// A slot that tells whether a tracked object still exists. The slot outlives the object and is used again for another
// one, under a new id.
struct Identity {
    std::atomic<int> Id{0};        // 0 while no object uses the slot
    std::atomic<unsigned> Run{0};  // grows each time a pooled object goes back to its pool
};

// Names an object and, when it is pooled, its current use (run), without knowing its type.
struct IdentityMark {
    const Identity* Slot = nullptr;
    int Id = 0;
    unsigned Run = 0;

    bool Alive() const { return Slot != nullptr && Slot->Id.load(std::memory_order_relaxed) == Id; }
    bool SameRun() const { return Alive() && Slot->Run.load(std::memory_order_relaxed) == Run; }
    bool operator==(const IdentityMark& other) const { return Id == other.Id && Run == other.Run; }
};

}  // namespace Ashvane::Engine
