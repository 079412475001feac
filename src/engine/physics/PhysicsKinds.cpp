/*
 * Registers the collider components and the character controller with Kinds<Component>, each under
 * the name of its class as a string.
 */
#include "engine/physics/PhysicsKinds.h"

#include "engine/data/Kinds.h"
#include "engine/physics/DescribePhysics.h"

namespace Ashvane::Engine {

void AddPhysicsKinds() {
    Kinds<Component>::Add<BoxCollider>("BoxCollider");
    Kinds<Component>::Add<SphereCollider>("SphereCollider");
    Kinds<Component>::Add<CapsuleCollider>("CapsuleCollider");
    Kinds<Component>::Add<MeshCollider>("MeshCollider");
    Kinds<Component>::Add<CharacterController>("CharacterController");
}

}  // namespace Ashvane::Engine
