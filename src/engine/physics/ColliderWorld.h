#pragma once

#include <array>
#include <bit>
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

    // Calls visit(body) for every body of these layers whose bounds are met.
    template <class Visit> void VisitMeeting(const Extent& extent, int layers, Visit&& visit) const {
        ForEachTree(layers, [&](const BoundsTree& tree) {
            tree.VisitMeeting(extent, [&](int index) {
                const Slot& slot = m_Bodies[index];
                if (slot.Reach.Meets(extent)) visit(static_cast<const Body&>(slot));
            });
        });
    }
    template <class Visit> void VisitAlong(const Sweep& sweep, const float& length, int layers, Visit&& visit) const {
        ForEachTree(layers, [&](const BoundsTree& tree) {
            tree.VisitAlong(sweep, length, [&](int index) {
                const Slot& slot = m_Bodies[index];
                if (sweep.Meets(slot.Reach, length)) visit(static_cast<const Body&>(slot));
            });
        });
    }
    template <class Visit> void VisitAll(Visit&& visit) const {
        for (const Slot& slot : m_Bodies) {
            if (slot.Owner != nullptr) visit(static_cast<const Body&>(slot));
        }
    }

private:
    struct Slot : Body {
        Extent Reach;        // where it is
        Extent Room;         // what its leaf covers: whoever moves has some room, so that he seldom leaves the tree
        int Leaf = -1;       // in its layer's tree; -1 before its shape was read
        int Layer = 0;       // of that tree
        bool Stale = false;  // stands in the list of those to read
    };
    template <class Visit> void ForEachTree(int layers, Visit&& visit) const {
        for (unsigned left = static_cast<unsigned>(layers) & m_Layers; left != 0; left &= left - 1) {
            visit(m_Trees[std::countr_zero(left)]);
        }
    }
    void MarkStale(int slot);
    void Settle(int index);
    void TakeOut(Slot& slot);

    std::vector<Slot> m_Bodies;
    std::vector<int> m_Free, m_Stale;
    using ByTransform = std::unordered_multimap<int, int>;
    ByTransform m_ByTransform;                    // transform's id to slot
    std::vector<ByTransform::node_type> m_Spare;  // so that pooled things come and go without allocating
    std::vector<Ref<Transform>> m_Moved;          // only while it is read
    std::array<BoundsTree, 32> m_Trees;           // one for each layer: few questions are about all
    unsigned m_Layers = 0;                        // those that anything has been on
    std::array<int, 32> m_StoppedBy;
};

}  // namespace Ashvane::Engine
