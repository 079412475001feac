#include "engine/base/Tracked.h"

#include <array>
#include <memory>
#include <mutex>
#include <vector>

namespace Ashvane::Engine {

namespace {

// Slots are never freed, so a reference can always ask whether its object still exists. One store for the process: ids
// must not repeat from one world to the next.
class IdentityStore {
public:
    Identity* Take(int& id) {
        std::lock_guard lock(m_Lock);
        if (m_Free.empty()) AddBlock();
        Identity* slot = m_Free.back();
        m_Free.pop_back();
        id = ++m_LastId;
        slot->Run.store(0, std::memory_order_relaxed);
        slot->Id.store(id, std::memory_order_relaxed);
        return slot;
    }

    void Return(Identity* slot) {
        std::lock_guard lock(m_Lock);
        m_Free.push_back(slot);
    }

private:
    static constexpr int BlockSize = 1024;

    void AddBlock() {
        m_Blocks.push_back(std::make_unique<std::array<Identity, BlockSize>>());
        m_Free.reserve(m_Blocks.size() * BlockSize);
        for (int i = BlockSize; i-- > 0;) m_Free.push_back(&(*m_Blocks.back())[i]);
    }

    std::mutex m_Lock;
    std::vector<std::unique_ptr<std::array<Identity, BlockSize>>> m_Blocks;
    std::vector<Identity*> m_Free;
    int m_LastId = 0;
};

// Never destroyed: objects that end after main still return their slots.
IdentityStore& Store() {
    alignas(IdentityStore) static std::byte memory[sizeof(IdentityStore)];
    static IdentityStore* const store = std::construct_at(reinterpret_cast<IdentityStore*>(memory));
    return *store;
}

}  // namespace

Tracked::Tracked() : m_Identity(nullptr), m_Id(0) { m_Identity = Store().Take(m_Id); }

Tracked::Tracked(const Tracked&) : Tracked() {}

Tracked::~Tracked() {
    Forget();
    Store().Return(m_Identity);
}

// Only the object's own thread ends its runs, so no atomic increment is needed.
void Tracked::EndRun() { m_Identity->Run.store(Run() + 1, std::memory_order_relaxed); }

void Tracked::Forget() { m_Identity->Id.store(0, std::memory_order_relaxed); }
void Tracked::Remember() { m_Identity->Id.store(m_Id, std::memory_order_relaxed); }

}  // namespace Ashvane::Engine
