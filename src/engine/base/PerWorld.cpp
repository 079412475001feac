#include "engine/base/PerWorld.h"

#include <algorithm>

#include "engine/base/Error.h"

namespace Ashvane::Engine {

namespace {

std::atomic<WorldState*> current{nullptr};

// Identifies the calling thread: each has this variable at an address of its own. std::thread::id would do the same,
// but nearly every source includes PerWorld.h, and <thread> takes long to compile.
const void* ThisThread() {
    static thread_local const char variable = 0;
    return &variable;
}

}  // namespace

WorldState::WorldState() : m_Thread(ThisThread()), m_Before(current.exchange(this)) {}

WorldState::~WorldState() {
    WorldState* const using_ = current.exchange(this);
    while (!m_Made.empty()) {  // a destructor may create another object, which is destroyed too
        const Ending last = m_Made.back();
        m_Made.pop_back();
        last.End(m_Things[last.Index].load());
        m_Things[last.Index].store(nullptr);
    }
    current.store(using_ == this ? m_Before : using_);
}

WorldState& WorldState::Current() {
    WorldState* const world = current.load(std::memory_order_relaxed);
    if (world == nullptr) throw Error("there is no world");
    return *world;
}

bool WorldState::Any() { return current.load() != nullptr; }

bool WorldState::OnMainThread() {
    const WorldState* const world = current.load();
    return world == nullptr || world->m_Thread == ThisThread();
}

void WorldState::Use() { current.store(this); }

int WorldState::NextIndex() {
    static std::atomic<int> next{0};
    const int index = next++;
    if (index >= Capacity) std::terminate();  // more types are used with PerWorld than a world has room for
    return index;
}

WorldState::Making::Making(WorldState& world, int index) : World(world) {
    if (std::ranges::count(world.m_Making, index) > 0)
        throw Error("a thing of the world was asked for while it is being made");
    world.m_Making.push_back(index);
}

void WorldState::Keep(int index, void* thing, void (*end)(void*)) {
    m_Made.push_back({index, end});
    m_Things[index].store(thing, std::memory_order_release);
}

}  // namespace Ashvane::Engine
