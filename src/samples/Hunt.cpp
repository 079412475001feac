/*
 * Tasks and components for a small hunt: a guard walks its rounds, looks for its prey, runs after
 * it and logs what it does. Thinking starts the behaviour tree, whose tasks steer the NavAgent.
 * Striding knows nothing of the tree and derives the animation from the distance that was really
 * covered.
 */
#include "samples/Hunt.h"

#include <fmt/format.h>

#include <array>
#include <utility>

#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/behaviour/TreeOwner.h"
#include "engine/loop/Time.h"
#include "engine/physics/Hit.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Objects.h"

namespace Ashvane {

using namespace Engine;

namespace {

constexpr Vector3 EyeHeight{0, 1, 0};

}  // namespace

void Thinking::OnStart() {
    TreeOwner& owner = *Object().Get<TreeOwner>();
    owner.SetTree(Tree.Get());
    owner.Start();
}

void Striding::OnFrame() {
    // The exchange stores the new position and returns that of the last frame. Scaling by the
    // frame time makes the limit a speed of 0.1 units a second, whatever the frame rate.
    const bool walks =
        Distance(GetTransform().Position(), std::exchange(m_Last, GetTransform().Position())) > 0.1f * Time::Delta();
    Object().Get<Animator>()->SetFloat(NameHash("MovementSpeed"), walks ? 1.0f : 0.0f);
}

// m_Next outlives a stop, so the rounds go on towards the point they were broken off at.
void WalkRounds::Execute() {
    Self()->Stopped = false;
    Self()->SetDestination(Points[m_Next]);
}

void WalkRounds::Update() {
    if (Self()->RemainingDistance() > 0.1f) return;
    // Wraps around: with three points, 2 is followed by 0. `Points` mustn't be empty.
    m_Next = (m_Next + 1) % Points.size();
    Self()->SetDestination(Points[m_Next]);
}

void WalkRounds::Stop() { Self()->Stopped = true; }

bool Sees::Check() {
    const SceneObject* const prey = FindRoot(Prey);
    if (prey == nullptr) return false;
    const Vector3 from = Self()->GetTransform().Position() + EyeHeight,
                  way = prey->GetTransform().Position() + EyeHeight - from;
    if (Length(way) > Range) return false;
    std::array<Hit, 1> wall;
    // Room for one hit will do, as the number of hits is merely compared with zero. Objects
    // outside the "Default" layer don't block the view.
    return Physics::Raycast(from, Normalize(way), Length(way), LayerMask(LayerIndex("Default")), wall) == 0;
}

// The prey is looked up and the path set anew each time, since it moves and may vanish. With the
// default limits, 0.8 metres left is a success, 12 a failure, and at 5 the chase goes on.
void Chase::Update() {
    const SceneObject* const prey = FindRoot(Prey);
    if (prey == nullptr) return End(false);
    Self()->Stopped = false;
    Self()->SetDestination(prey->GetTransform().Position());
    if (Self()->RemainingDistance() <= Reach) return End(true);
    if (Self()->RemainingDistance() > GiveUp) End(false);
}

void Chase::Stop() { Self()->Stopped = true; }

void Say::Execute() {
    Log::Tell(fmt::format("{} {} at {:.2f} s", Self()->Object().Name, Text, Time::Now()));
    End(true);
}

}  // namespace Ashvane
