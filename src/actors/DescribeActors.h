/*
 * Describes the actor's serialized parts for the data code: the names of the slots, the slot
 * points with their transforms, and two fields of `Actor`.
 */
#pragma once

#include "actors/Actor.h"
#include "actors/ActorConfiguration.h"
#include "engine/assets/AssetReferences.h"
#include "engine/data/Describe.h"
#include "engine/scene/References.h"

DESCRIBE_ENUM(Ashvane::TransformSlot, Root, Head, Damage, Critical, Tip, HitPosition, Summon, LeftFoot, RightFoot);
DESCRIBE(Ashvane::SlotPoint::SlotPointInfo, (), Slot, Transform);
DESCRIBE(Ashvane::SlotPoint, (), m_Slots);
DESCRIBE(Ashvane::Actor, (), m_Configuration, m_SlotPoint);
