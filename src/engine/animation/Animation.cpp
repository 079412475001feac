/*
 * Steps the enabled animated components once per pass, in the order of their instance ids.
 * OnEnable only queues a component in a list kept per world; the pass first merges that queue into
 * its main list, then runs it.
 */
#include "engine/animation/Animation.h"

#include <algorithm>
#include <vector>

#include "engine/animation/DescribeAnimation.h"
#include "engine/base/Guard.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Kinds.h"

namespace Ashvane::Engine {

// The enabled ones. Components that are enabled during the pass wait for the next one.
class AnimatedList {
public:
    void Add(Animated& added) {
        const int id = added.InstanceId();
        const auto entry = std::ranges::upper_bound(m_Added, id, {}, &Ref<Animated>::Id);
        m_Added.insert(entry, &added);
    }

    void Step() {
        std::erase_if(m_List, [](const Ref<Animated>& one) { return !one || !one->ActiveAndEnabled(); });
        const auto middle = m_List.insert(m_List.end(), m_Added.begin(), m_Added.end());
        m_Added.clear();
        std::ranges::inplace_merge(m_List, middle, {}, &Ref<Animated>::Id);
        // A component that was disabled and enabled again since the last pass is in both lists.
        // Sorting has put the two entries side by side.
        const auto twice = std::ranges::unique(m_List);
        m_List.erase(twice.begin(), twice.end());
        for (const Ref<Animated>& one : m_List) {
            Animated* const animated = one.Get();
            // Checked again, because an earlier step in this loop may have destroyed or disabled
            // this one.
            if (animated != nullptr && animated->ActiveAndEnabled()) Guard::Run([&] { animated->Step(); });
        }
    }

private:
    std::vector<Ref<Animated>> m_List, m_Added;  // sorted by instance id
};

void Animated::OnEnable() { PerWorld<AnimatedList>().Add(*this); }

void Animation::Step() { PerWorld<AnimatedList>().Step(); }

void AddAnimationKinds() {
    Kinds<Component>::Add<Animator>("Animator");
    Kinds<Component>::Add<ClipPlayer>("ClipPlayer");
    Kinds<Asset>::Add<StateMachine>("state machine");
}

}  // namespace Ashvane::Engine
