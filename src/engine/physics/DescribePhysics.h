/*
 * Lists the fields of the collider types and the physics settings for DESCRIBE. Box, sphere and
 * capsule colliders name Collider in the parentheses, next to their own fields.
 */
#pragma once

#include "engine/data/Describe.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/PhysicsSettings.h"
#include "engine/physics/SphereCollider.h"

DESCRIBE(Ashvane::Engine::Collider, (), IsTrigger);
DESCRIBE(Ashvane::Engine::BoxCollider, (Ashvane::Engine::Collider), Center, Size);
DESCRIBE(Ashvane::Engine::SphereCollider, (Ashvane::Engine::Collider), Center, Radius);
DESCRIBE(Ashvane::Engine::CapsuleCollider, (Ashvane::Engine::Collider), Center, Radius, Height);
DESCRIBE(Ashvane::Engine::MeshCollider, (), Node);
/* The parentheses are empty, so this entry doesn't refer to Collider's IsTrigger. */
DESCRIBE(Ashvane::Engine::CharacterController, (), Center, Radius, Height, StepHeight);

/* ColliderWorld::Use turns these pairs into its stopping masks. */
DESCRIBE(Ashvane::Engine::PhysicsSettings::Passage, (), Movers, Through);
DESCRIBE(Ashvane::Engine::PhysicsSettings, (), Passages);
