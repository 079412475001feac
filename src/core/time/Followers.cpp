/*
 * Moves the followers in the pass that their rate selects. A record is held twice: in a map, to
 * find it by its follower, and in the list of its rate, which a pass walks through. The records
 * aren't owned here.
 */
#include "core/time/Followers.h"

#include <algorithm>
#include <limits>

#include "core/pools/ListPool.h"
#include "core/time/MonoManager.h"
#include "engine/base/Guard.h"

namespace Ashvane {

Followers::Followers() {
    // The highest possible order puts these callbacks behind those of lower order, so followers
    // move after the other callbacks of the pass have run.
    constexpr int Last = std::numeric_limits<int>::max();
    MonoManager& passes = MonoManager::Instance();
    passes.RegisterUpdate(Engine::Bind<&Followers::Update>(*this), 1, Last);
    passes.RegisterFixedUpdate(Engine::Bind<&Followers::FixedUpdate>(*this), 1, Last);
    passes.RegisterLateUpdate(Engine::Bind<&Followers::LateUpdate>(*this), 1, Last);
}

TransformFollower* Followers::Of(const Engine::Transform& follower) const {
    const auto found = m_Following.find(follower.InstanceId());
    return found != m_Following.end() ? found->second : nullptr;
}

void Followers::Add(TransformFollower& record) {
    // A second record for the same follower takes over the map entry, while the first stays in its
    // list until it is removed.
    m_Following[record.m_ID] = &record;
    m_Lists[std::size_t(record.m_Rate)].push_back(&record);
}

void Followers::Remove(TransformFollower& record) {
    // The rate picks the list, so it must still be the one the record was added with.
    std::erase(m_Lists[std::size_t(record.m_Rate)], &record);
    const auto found = m_Following.find(record.m_ID);
    // The entry may already belong to a newer record of the same follower, which must stay
    // findable.
    if (found != m_Following.end() && found->second == &record) m_Following.erase(found);
}

void Followers::MoveAll(const List& list) {
    List copy = ListPool<TransformFollower*>::Get();  // a copy, since records end while they are moved
    copy = list;
    // Each record has its own guard, so an error in one doesn't keep the others from moving.
    for (TransformFollower* record : copy) Engine::Guard::Run([&] { record->UpdateTransform(); });
    ListPool<TransformFollower*>::Release(std::move(copy));
}

}  // namespace Ashvane
