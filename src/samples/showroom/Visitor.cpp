/*
 * Moves the character each frame in the direction that `Way` finds, and feeds its pace to the
 * current figure's animator. A touched place on the floor takes precedence over the stick and the
 * keys, which are added together. `Choose` switches the visible figure and raises `Changed` for
 * listeners.
 */
#include "samples/showroom/Visitor.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/loop/Time.h"
#include "engine/physics/CharacterController.h"

namespace Ashvane {

using namespace Engine;

void Visitor::OnStart() { Choose(0); }

// `figure` must be an index into `Figures`; otherwise all are hidden and `Figure` throws
// `std::out_of_range`.
void Visitor::Choose(int figure) {
    m_Figure = figure;
    for (int i = 0; i < int(Figures.size()); i++) Figures[std::size_t(i)]->SetActive(i == figure);
    // Raised last, so listeners that call `Figure` get the new one.
    Changed.Raise();
}

Animator* Visitor::Figure() const { return Figures.at(std::size_t(m_Figure))->Get<Animator>(); }

// Plays the state in every layer that has it. Upper layers move only the arms and the body.
void Visitor::Perform(const std::string& state) {
    Animator& animator = *Figure();
    for (int layer = 0; layer < animator.LayerCount(); layer++) {
        if (!animator.HasState(layer, NameHash(state))) continue;
        animator.SetLayerWeight(layer, 1);
        animator.Play(NameHash(state), layer, 0);
    }
}

Vector3 Visitor::Way() {
    if (const auto touched = Floor->Touched()) {
        const Vector3 way = ProjectOnPlane(*touched - GetTransform().Position(), {0, 1, 0});
        // Within 0.2 of the touched place the character stops, rather than stepping back and forth
        // across it.
        return Length(way) > 0.2f ? Normalize(way) : Vector3{};
    }
    Vector2 pull = Pad->Pull();
    const auto key = [&](Key which, Vector2 side) { pull += Input::Held(which) ? side : Vector2{}; };
    key(Key::W, {0, 1});
    key(Key::A, {-1, 0});
    key(Key::S, {0, -1});
    key(Key::D, {1, 0});
    const Vector3 ahead = Normalize(ProjectOnPlane(Eye->GetTransform().Forward(), {0, 1, 0}));
    const Vector3 way = ahead * pull.y + Cross({0, 1, 0}, ahead) * pull.x;
    // W and D together have length 1.41 and are cut to 1; a half pulled stick keeps its 0.5.
    return way / std::max(Length(way), 1.0f);
}

void Visitor::OnFrame() {
    constexpr float PaceChange = 8;  // per second
    const Vector3 way = Way();
    // At 8 per second, standing to running takes 0.125 seconds.
    m_Pace = MoveTowards(m_Pace, Length(way), PaceChange * Time::Delta());
    Figure()->SetFloat(NameHash("MovementSpeed"), m_Pace);
    // Comes after the pace was updated, so the animation can still slow down to standing.
    if (Length(way) == 0) return;
    const float turn = 720 * Time::Delta();
    GetTransform().SetRotation(RotateTowards(GetTransform().Rotation(), LookRotation(way), turn));
    Object().Get<CharacterController>()->Move(way * (Speed * Time::Delta()));
}

}  // namespace Ashvane
