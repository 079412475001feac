/*
 * Links a machine's node poses and driven values to the transforms and tints of one object's
 * hierarchy. The constructor looks up the targets once and keeps the authored poses and values,
 * which must happen before anything is written. Later writes compare with what the targets hold
 * and touch only those that differ. Targets that are missing or gone are skipped, while their
 * entries stay, so that indices from the machine remain valid.
 */
#include "engine/animation/Rig.h"

#include <utility>

#include "engine/animation/StateMachine.h"
#include "engine/animation/Tinted.h"
#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

namespace {

using Property = DrivenThing::Property;

// `index` must be from 0 to 3, as nothing checks it. For tints, 3 is alpha.
float& Part(Vector4& of, int index) {
    float* const parts[] = {&of.x, &of.y, &of.z, &of.w};
    return *parts[index];
}

// Exact comparison is enough here: a tiny difference merely costs a write. A quaternion and its
// negation count as different although they turn alike.
bool Same(Vector3 a, Vector3 b) { return a.x == b.x && a.y == b.y && a.z == b.z; }
bool Same(Quaternion a, Quaternion b) { return a.x == b.x && a.y == b.y && a.z == b.z && a.w == b.w; }

Vector4 With(Vector3 v) { return {v.x, v.y, v.z, 0}; }
Vector3 Three(Vector4 v) { return {v.x, v.y, v.z}; }

}  // namespace

Rig::Rig(SceneObject& object, const StateMachine& machine) : m_Machine(machine) {
    if (const Model* figure = machine.Figure.Get()) {
        // Holds all nodes, not just the moved ones, because poses are indexed by the node's place
        // in the model.
        for (const ModelNode& node : figure->Nodes) m_Rest.push_back(node.Rest);
        FindJoints(object, *figure, machine.MovedNodes);
    }
    FindThings(object, machine);
}

// Finds the joints by the path of their nodes in the model.
void Rig::FindJoints(SceneObject& object, const Model& figure, const std::vector<int>& moved) {
    // Relies on parents standing before their children in the model's list. A node without an
    // object leaves a nullptr, so everything below it stays unfound too.
    std::vector<SceneObject*> found(figure.Nodes.size());
    for (std::size_t i = 0; i < found.size(); i++) {
        const ModelNode& node = figure.Nodes[i];
        SceneObject* const above = node.Parent < 0 ? &object : found[std::size_t(node.Parent)];
        if (above != nullptr) found[i] = above->Child(node.Name);
    }
    for (const int node : moved) {
        if (SceneObject* joint = found[std::size_t(node)]) m_Joints.push_back({node, &joint->GetTransform()});
    }
}

void Rig::FindThings(SceneObject& object, const StateMachine& machine) {
    for (const DrivenThing& driven : machine.DrivenThings) {
        SceneObject* const named = driven.Path == "." ? &object : object.Child(driven.Path);
        Thing& thing = m_Things.emplace_back();
        thing.Property = int(driven.What);
        if (named != nullptr && driven.What != Property::Tint) thing.Target = &named->GetTransform();
        if (named != nullptr && driven.What == Property::Tint) thing.Tint = named->Get<Tinted>();
        // The entry stays in the list even without a target, since driven values refer to it by
        // index.
        if (!thing.Target && !thing.Tint) {
            Log::Write(LogLevel::Warning,
                       "\"" + machine.Name + "\" moves \"" + driven.Path + "\", which \"" + object.Name + "\" lacks");
        }
        thing.Shown = Read(thing);
    }
    for (const DrivenValue& value : machine.DrivenValues) {
        m_Authored.push_back(Part(m_Things[std::size_t(value.Thing)].Shown, value.Part));
    }
}

// The tint is tried first; a thing has either a tint or a transform as its target, according to
// its property.
Vector4 Rig::Read(const Thing& thing) {
    if (const Tinted* tinted = thing.Tint.Get()) {
        const Color tint = tinted->TrackTint();
        return {tint.r, tint.g, tint.b, tint.a};
    }
    const Transform* const transform = thing.Target.Get();
    if (transform == nullptr) return {};
    switch (Property(thing.Property)) {
        case Property::Position:
            return With(transform->LocalPosition());
        case Property::Scale:
            return With(transform->LocalScale());
        default:
            break;
    }
    // Euler angles can't be read back uniquely from a quaternion, so uses the written ones unless other code has
    // rotated the object.
    const Quaternion turn = transform->LocalRotation();
    return Same(turn, thing.Turn) ? thing.Shown : With(ToEuler(turn));
}

void Rig::Write(Thing& thing, Vector4 parts) {
    thing.Shown = parts;
    if (Tinted* tinted = thing.Tint.Get()) {
        tinted->SetTrackTint({parts.x, parts.y, parts.z, parts.w});
        return;
    }
    Transform* const transform = thing.Target.Get();
    if (transform == nullptr) return;
    switch (Property(thing.Property)) {
        case Property::Position:
            transform->SetLocalPosition(Three(parts));
            break;
        case Property::Scale:
            transform->SetLocalScale(Three(parts));
            break;
        default:
            transform->SetLocalRotation(FromEuler(Three(parts)));
            // Stores the rotation as the transform returns it, so that the exact comparison in
            // Read holds even if the setter alters it slightly.
            thing.Turn = transform->LocalRotation();
            break;
    }
}

// Entries of nodes without a joint keep what the caller put there. `nodes` must have room for all
// nodes of the figure.
void Rig::ReadNodes(std::span<Pose> nodes) const {
    for (const Joint& joint : m_Joints) {
        const Transform* const transform = joint.Target.Get();
        if (transform == nullptr) continue;
        nodes[std::size_t(joint.Node)] = {transform->LocalPosition(), transform->LocalRotation(),
                                          transform->LocalScale()};
    }
}

void Rig::WriteNodes(std::span<const Pose> nodes) {
    for (const Joint& joint : m_Joints) {
        Transform* const transform = joint.Target.Get();
        if (transform == nullptr) continue;
        const Pose& pose = nodes[std::size_t(joint.Node)];
        const bool still = Same(transform->LocalPosition(), pose.Position) &&
                           Same(transform->LocalScale(), pose.Scale) && Same(transform->LocalRotation(), pose.Rotation);
        if (!still) transform->SetLocalPose(pose.Position, pose.Rotation, pose.Scale);
    }
}

// Works on whole properties, because a transform or tint is set as a whole. If only
// localPosition.y is driven, a position of (1, 2, 3) and a value of 5 give (1, 5, 3), so x and z
// stay as other code left them. Several changed parts of one property lead to a single write.
void Rig::WriteValues(std::span<const float> values) {
    for (Thing& thing : m_Things) thing.Next = Read(thing);
    for (std::size_t i = 0; i < values.size(); i++) {
        const DrivenValue& driven = m_Machine.DrivenValues[i];
        Thing& thing = m_Things[std::size_t(driven.Thing)];
        float& part = Part(thing.Next, driven.Part);
        thing.Changed |= part != values[i];
        part = values[i];
    }
    for (Thing& thing : m_Things) {
        // The exchange also clears the flag for the next call.
        if (std::exchange(thing.Changed, false)) Write(thing, thing.Next);
    }
}

// Restores only the moved joints and the driven parts. Without a figure m_Rest is empty, but then
// there are no joints to index it.
void Rig::WriteAuthored() {
    WriteNodes(m_Rest);
    WriteValues(m_Authored);
}

}  // namespace Ashvane::Engine
