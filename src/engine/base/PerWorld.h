#pragma once

#include <array>
#include <atomic>
#include <memory>
#include <mutex>
#include <vector>

namespace Ashvane::Engine {

// Holds all state that would otherwise be static, so that several worlds in one process share nothing.
class WorldState {
public:
    WorldState();   // becomes the current one
    ~WorldState();  // destroys its objects, newest first; the world that was current before becomes current again
    WorldState(const WorldState&) = delete;
    WorldState& operator=(const WorldState&) = delete;

    static WorldState& Current();  // throws when there is none
    static bool Any();
    static bool OnMainThread();  // whether this is the thread that made the current world; true when there is no world
    void Use();                  // makes this the current one

    template <class T> T& The() {
        void* thing = m_Things[Index<T>].load(std::memory_order_acquire);
        return thing != nullptr ? *static_cast<T*>(thing) : Make<T>();
    }

private:
    static constexpr int Capacity = 1024;

    static int NextIndex();
    template <class T> static inline const int Index = NextIndex();

    template <class T> T& Make() {
        std::lock_guard lock(m_Lock);
        if (void* made = m_Things[Index<T>].load()) return *static_cast<T*>(made);
        const Making making(*this, Index<T>);
        auto* thing = std::make_unique<T>().release();
        Keep(Index<T>, thing, [](void* old) { std::unique_ptr<T>(static_cast<T*>(old)).reset(); });
        return *thing;
    }

    struct Ending {
        int Index;
        void (*End)(void*);
    };
    struct Making {  // detects an object whose constructor asks for itself: throws
        Making(WorldState& world, int index);
        ~Making() { World.m_Making.pop_back(); }
        Making(const Making&) = delete;
        Making& operator=(const Making&) = delete;
        WorldState& World;
    };
    void Keep(int index, void* thing, void (*end)(void*));

    std::array<std::atomic<void*>, Capacity> m_Things{};
    std::vector<Ending> m_Made;
    std::vector<int> m_Making;
    std::recursive_mutex m_Lock;
    const void* m_Thread;  // see ThisThread
    WorldState* m_Before;
};

// The one T of this world: made at its first use, destroyed with the world in reverse order.
template <class T> T& PerWorld() { return WorldState::Current().The<T>(); }

}  // namespace Ashvane::Engine
