#pragma once

#include <array>
#include <unordered_map>
#include <vector>

#include "core/time/TransformFollower.h"

namespace Ashvane {

// All followers of this world, with one record each.
class Followers : public Engine::Tracked {
public:
    Followers();  // subscribes to all three passes, with the last place in each
    TransformFollower* Of(const Engine::Transform& follower) const;
    void Add(TransformFollower& record);
    void Remove(TransformFollower& record);

private:
    using List = std::vector<TransformFollower*>;

    void Update() { MoveAll(m_Lists[0]); }
    void FixedUpdate() { MoveAll(m_Lists[1]); }
    void LateUpdate() { MoveAll(m_Lists[2]); }
    static void MoveAll(const List& list);

    std::unordered_map<int, TransformFollower*> m_Following;  // by the follower's instance id
    std::array<List, 3> m_Lists;                              // by rate
};

}  // namespace Ashvane
