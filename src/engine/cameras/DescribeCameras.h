/*
 * Lists the fields of each camera component that the data code may handle by name; CameraBrain has
 * none, so its lead stays out.
 */
#pragma once

#include "engine/cameras/CameraBrain.h"
#include "engine/cameras/ImpulseSource.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/data/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/scene/References.h"

DESCRIBE(Ashvane::Engine::CameraBrain, ());
DESCRIBE(Ashvane::Engine::CameraConfiner, (), Volume);
DESCRIBE(Ashvane::Engine::CameraOffset, (), Offset);
DESCRIBE(Ashvane::Engine::ImpulseSource, (), Amplitude, Frequency, SustainTime);
DESCRIBE(Ashvane::Engine::VirtualCamera, (), Follow, LookAt, FollowOffset);
