#pragma once

#include <span>

#include "engine/base/Maths.h"
#include "engine/physics/Hit.h"

namespace Ashvane::Engine {

// What is in the way, and what is here? Results go to the caller's buffer, the count comes back; what exceeds the
// buffer is cut after sorting. Queries see every enabled collider of an active object where it stands now, if its layer
// is in the mask. Main thread only.
namespace Physics {

// By distance, then by the collider's instance id; each collider once. A zero or broken direction finds nothing.
// A ray doesn't see a collider that contains its origin, nor the back of a mesh. Balls and boxes report what they touch
// at the start, too: distance 0, the query's center as the point, the reversed direction as the normal.
int Raycast(Vector3 origin, Vector3 direction, float length, int mask, std::span<Hit> hits,
            Triggers triggers = Triggers::Find);
int SphereCast(Vector3 center, float radius, Vector3 direction, float length, int mask, std::span<Hit> hits,
               Triggers triggers = Triggers::Find);
int BoxCast(Vector3 center, Vector3 halfExtents, Quaternion rotation, Vector3 direction, float length, int mask,
            std::span<Hit> hits, Triggers triggers = Triggers::Find);

// By instance id. What only touches counts.
int OverlapSphere(Vector3 center, float radius, int mask, std::span<Ref<Collider>> found,
                  Triggers triggers = Triggers::Find);
int OverlapBox(Vector3 center, Vector3 halfExtents, Quaternion rotation, int mask, std::span<Ref<Collider>> found,
               Triggers triggers = Triggers::Find);

// For the frame, not for the game.
void Use(const PhysicsSettings& settings);  // of the project
void ReportTriggers();                      // after the callbacks of each fixed step

}  // namespace Physics

}  // namespace Ashvane::Engine
