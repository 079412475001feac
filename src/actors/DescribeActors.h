#pragma once

#include "actors/ActorConfiguration.h"
#include "actors/MonsterActor.h"
#include "actors/PlayerActor.h"
#include "engine/assets/AssetReferences.h"
#include "engine/data/Describe.h"
#include "engine/scene/References.h"

DESCRIBE_ENUM(Ashvane::TransformSlot, Root, Head, Damage, Critical, Tip, HitPosition, Summon, LeftFoot, RightFoot);
DESCRIBE(Ashvane::SlotPoint::SlotPointInfo, (), Slot, Transform);
DESCRIBE(Ashvane::SlotPoint, (), m_Slots);
DESCRIBE(Ashvane::ActorConfiguration, (), HurtAudios, DeathAudios, LeftFootAudio, RightFootAudio, FootVFX,
         DeathSpeedLine);
DESCRIBE(Ashvane::Actor, (), m_Configuration, m_SlotPoint);
DESCRIBE(Ashvane::PlayerActor, (Ashvane::Actor));
DESCRIBE(Ashvane::MonsterActor, (Ashvane::Actor));
