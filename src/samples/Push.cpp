/*
 * Pushes a character along and notes when something gets in its way, while a second component logs
 * what passes through triggers.
 */
#include "samples/Push.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/loop/Time.h"
#include "engine/physics/CharacterController.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

using namespace Engine;

void Push::OnFixed() {
    const Vector3 before = GetTransform().Position(), way = Velocity * Time::Delta();
    Object().Get<CharacterController>()->Move(way);
    // Compares where the character ended up with where the move should have led. The small
    // tolerance absorbs rounding.
    const bool slides = Distance(GetTransform().Position(), before + way) > 1e-4f;
    // Logs just the change, so a long slide along a wall gives one line at its start and one at
    // its end.
    if (slides != m_Slides) {
        const Vector3 place = GetTransform().Position();
        Log::Tell(fmt::format("{} {} at {:.1f}, {:.1f}", Object().Name,
                              slides ? "slides along something" : "is free again", place.x, place.z));
    }
    m_Slides = slides;
}

void Gatekeeper::OnTriggerEnter(Collider& other) {
    Log::Tell(fmt::format("{} enters {}", other.Object().Name, Object().Name));
}

void Gatekeeper::OnTriggerExit(Collider& other) {
    Log::Tell(fmt::format("{} leaves {}", other.Object().Name, Object().Name));
}

}  // namespace Ashvane
