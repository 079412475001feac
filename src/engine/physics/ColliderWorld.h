#pragma once

#include <unordered_map>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/physics/BoundsTree.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Shape.h"

namespace Ashvane::Engine {

// Every enabled collider of this world, where it stands. What was added or moved is read anew at the next query, so a
// query always sees the present and nothing is read twice in between.
class ColliderWorld {
public:
    struct Body {
        Collider* Owner = nullptr;  // leaves before it ends, and so does its object
        const SceneObject* Object = nullptr;
        bool IsCharacter = false;
        Shape Form;
    };

    ColliderWorld() { m_StoppedBy.fill(-1); }

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Use(const PhysicsSettings& settings);
    void Refresh();  // before anything below
    const Body& BodyOf(const Collider& collider) const { return m_Bodies[collider.m_Slot]; }
    int StoppedBy(int layer) const { return m_StoppedBy[layer & 31]; }  // the layers that stop a character on this one

    // Calls visit(body) for every body whose bounds are met.
    template <class Visit> void VisitMeeting(const Extent& extent, Visit&& visit) const {
        m_Tree.VisitMeeting(extent, [&](int slot) { visit(static_cast<const Body&>(m_Bodies[slot])); });
    }
    template <class Visit> void VisitAlong(const Sweep& sweep, const float& length, Visit&& visit) const {
        m_Tree.VisitAlong(sweep, length, [&](int slot) { visit(static_cast<const Body&>(m_Bodies[slot])); });
    }
    template <class Visit> void VisitAll(Visit&& visit) const {
        for (const Slot& slot : m_Bodies) {
            if (slot.Owner != nullptr) visit(static_cast<const Body&>(slot));
        }
    }

private:
    struct Slot : Body {
        int Leaf = -1;       // in the tree; -1 before its shape was read
        bool Stale = false;  // stands in the list of those to read
    };
    void MarkStale(int slot);

    std::vector<Slot> m_Bodies;
    std::vector<int> m_Free, m_Stale;
    using ByTransform = std::unordered_multimap<int, int>;
    ByTransform m_ByTransform;                    // transform's id to slot
    std::vector<ByTransform::node_type> m_Spare;  // so that pooled things come and go without allocating
    std::vector<Ref<Transform>> m_Moved;          // only while it is read
    BoundsTree m_Tree;
    std::array<int, 32> m_StoppedBy;
};

}  // namespace Ashvane::Engine
