/*
 * Declares the physics types by name, so that headers can mention them without their definitions.
 */
#pragma once

namespace Ashvane::Engine {

class BoxCollider;
class CapsuleCollider;
class CharacterController;
class Collider;
class ColliderWorld;
class MeshCollider;
class SphereCollider;
enum class Triggers;
struct Hit;
struct PhysicsSettings;
struct Shape;

}  // namespace Ashvane::Engine
