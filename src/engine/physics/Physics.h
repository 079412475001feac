#pragma once

#include <span>

#include "engine/base/Maths.h"
#include "engine/physics/Hit.h"

namespace Ashvane::Engine {

// Casts and overlap tests. Results go to the caller's buffer, the return value is their count; sorting comes first, so
// a short buffer gets the first results. Queries find all enabled colliders of active objects on the layers of `mask`,
// at their current positions. Main thread only.
namespace Physics {

// Sorted by distance, then by the collider's instance id; each collider once. A zero or non-finite direction finds
// nothing. A ray ignores colliders that contain its origin, and the back of meshes. Spheres and boxes also report what
// they touch at the start: distance 0, the query's center as the point, the reversed direction as the normal.
int Raycast(Vector3 origin, Vector3 direction, float length, int mask, std::span<Hit> hits,
            Triggers triggers = Triggers::Find);
int SphereCast(Vector3 center, float radius, Vector3 direction, float length, int mask, std::span<Hit> hits,
               Triggers triggers = Triggers::Find);
int BoxCast(Vector3 center, Vector3 halfExtents, Quaternion rotation, Vector3 direction, float length, int mask,
            std::span<Hit> hits, Triggers triggers = Triggers::Find);

// Sorted by instance id. Touching counts as overlap.
int OverlapSphere(Vector3 center, float radius, int mask, std::span<Ref<Collider>> found,
                  Triggers triggers = Triggers::Find);
int OverlapBox(Vector3 center, Vector3 halfExtents, Quaternion rotation, int mask, std::span<Ref<Collider>> found,
               Triggers triggers = Triggers::Find);

// For the engine's frame, not for the game.
void Use(const PhysicsSettings& settings);  // settings of the project file
void ReportTriggers();                      // runs after the callbacks of each fixed step

}  // namespace Physics

}  // namespace Ashvane::Engine
