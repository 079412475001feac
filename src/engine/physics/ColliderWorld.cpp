/*
 * Stores colliders in reusable slots and sorts their bounds into one tree per layer. Add and
 * MarkStale only queue a slot; Refresh also queues the slots of moved transforms, then reads each
 * queued shape once and lets Settle update the tree. Remove undoes all of this at once, so a freed
 * slot is in no tree, map or queue.
 */
#include "engine/physics/ColliderWorld.h"

#include <algorithm>

#include "engine/physics/CharacterController.h"
#include "engine/physics/PhysicsSettings.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

void ColliderWorld::Add(Collider& collider) {
    if (collider.m_Slot >= 0) return;
    if (m_Free.empty()) {
        m_Free.push_back(static_cast<int>(m_Bodies.size()));
        m_Bodies.emplace_back();
    }
    const int slot = m_Free.back();
    m_Free.pop_back();
    collider.m_Slot = slot;
    m_Bodies[slot].Owner = &collider;
    m_Bodies[slot].Object = &collider.Object();
    m_Bodies[slot].IsCharacter = dynamic_cast<CharacterController*>(&collider) != nullptr;
    collider.GetTransform().Watch();
    if (m_Spare.empty()) {
        m_ByTransform.emplace(collider.GetTransform().InstanceId(), slot);
    } else {
        m_Spare.back().key() = collider.GetTransform().InstanceId();
        m_Spare.back().mapped() = slot;
        m_ByTransform.insert(std::move(m_Spare.back()));
        m_Spare.pop_back();
    }
    MarkStale(slot);
}

void ColliderWorld::Remove(Collider& collider) {
    const int slot = collider.m_Slot;
    if (slot < 0) return;
    collider.m_Slot = -1;
    TakeOut(m_Bodies[slot]);
    const auto [begin, end] = m_ByTransform.equal_range(collider.GetTransform().InstanceId());
    // Colliders on the same object share a transform id, so the entry is picked by its slot.
    const auto entry = std::find_if(begin, end, [slot](const auto& each) { return each.second == slot; });
    m_Spare.push_back(m_ByTransform.extract(entry));
    // A slot left in the list would make Refresh read the shape of a null owner.
    if (m_Bodies[slot].Stale) std::erase(m_Stale, slot);
    m_Bodies[slot] = {};
    m_Free.push_back(slot);
}

void ColliderWorld::MarkStale(int slot) {
    // The flag keeps a slot from being listed twice, for instance when it is added and moved
    // before the same refresh.
    if (std::exchange(m_Bodies[slot].Stale, true)) return;
    m_Stale.push_back(slot);
}

void ColliderWorld::Refresh() {
    Transform::TakeMoved(m_Moved);
    for (const Ref<Transform>& moved : m_Moved) {
        const auto [begin, end] = m_ByTransform.equal_range(moved.Id());
        for (auto entry = begin; entry != end; ++entry) MarkStale(entry->second);
    }
    for (const int index : m_Stale) {
        Slot& slot = m_Bodies[index];
        slot.Stale = false;
        slot.Form = slot.Owner->ReadShape();
        Settle(index);
    }
    m_Stale.clear();
}

// Updates the tree, unless the body is still inside its leaf's bounds.
void ColliderWorld::Settle(int index) {
    constexpr Vector3 Room{0.4f, 0.4f, 0.4f};  // metres: about ten frames of a bullet or a second of a patrol
    Slot& slot = m_Bodies[index];
    const int layer = slot.Object->Layer & 31;
    const bool moves = slot.Leaf >= 0;
    slot.Reach = Extent::Of(slot.Form.Reach());
    if (moves && layer == slot.Layer && slot.Room.Holds(slot.Reach)) return;
    // The old leaf goes before Layer changes, because TakeOut uses Layer to find the tree that
    // holds it.
    TakeOut(slot);
    if (!slot.Reach.IsFinite()) return;  // a collider whose position isn't finite mustn't spoil the tree
    slot.Layer = layer;
    // The first placement is tight, so bodies that stay put get no slack. Later ones get room:
    // bounds from 0 to 1 give a leaf from -0.4 to 1.4, and a further move by 0.3 leaves the tree
    // alone.
    slot.Room = moves ? slot.Reach.Grown(Room) : slot.Reach;
    slot.Leaf = m_Trees[layer].Add(slot.Room, index);
    m_Layers |= 1u << layer;
}

void ColliderWorld::TakeOut(Slot& slot) {
    if (slot.Leaf >= 0) m_Trees[slot.Layer].Remove(std::exchange(slot.Leaf, -1));
}

void ColliderWorld::Use(const PhysicsSettings& settings) {
    // Every layer starts out stopped by all layers, and passages only clear bits. If the movers
    // include layer 3 and the through mask is 6, entry 3 loses bits 1 and 2.
    m_StoppedBy.fill(-1);
    for (const auto& [movers, through] : settings.Passages) {
        for (int layer = 0; layer < 32; layer++) {
            if (movers.Mask & LayerMask(layer)) m_StoppedBy[layer] &= ~through.Mask;
        }
    }
}

}  // namespace Ashvane::Engine
