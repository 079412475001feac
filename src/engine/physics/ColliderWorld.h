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

// All enabled colliders of the world. The shapes of added and moved colliders are read at the next query, so that
// queries are always up to date and a collider that moves often is read only once.
class ColliderWorld {
public:
    struct Body {
        Collider* Owner = nullptr;  // never dangles: colliders are removed before they and their objects are destroyed
        const SceneObject* Object = nullptr;
        bool IsCharacter = false;
        Shape Form;
    };

    ColliderWorld() { m_StoppedBy.fill(-1); }

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Use(const PhysicsSettings& settings);
    void Refresh();  // reads added and moved colliders; call it before the functions below
    const Body& BodyOf(const Collider& collider) const { return m_Bodies[collider.m_Slot]; }
    // Mask of the layers whose solid colliders stop a character on `layer`.
    int StoppedBy(int layer) const { return m_StoppedBy[layer & 31]; }

    // Calls visit(body) for each body of these layers whose bounds overlap `extent`.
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
        Extent Reach;        // current bounds
        Extent Room;         // bounds of its leaf, enlarged for moving bodies, so that the tree seldom changes
        int Leaf = -1;       // leaf in its layer's tree; -1 when it isn't in the tree
        int Layer = 0;       // the layer of that tree
        bool Stale = false;  // is listed in m_Stale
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
    ByTransform m_ByTransform;                    // from transform ids to slots
    std::vector<ByTransform::node_type> m_Spare;  // reused map nodes, so that pooled objects don't allocate
    std::vector<Ref<Transform>> m_Moved;          // buffer for Refresh
    std::array<BoundsTree, 32> m_Trees;           // one for each layer, since most queries are about few layers
    unsigned m_Layers = 0;                        // mask of the layers that have had colliders
    std::array<int, 32> m_StoppedBy;
};

}  // namespace Ashvane::Engine
