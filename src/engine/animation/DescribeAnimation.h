/*
 * Lists the authored fields of the animation components: Machine for Animator, Clip for
 * ClipPlayer.
 */
#pragma once

#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/StateMachine.h"
#include "engine/assets/AssetReferences.h"
#include "engine/data/Describe.h"

DESCRIBE(Ashvane::Engine::Animator, (), Machine);
DESCRIBE(Ashvane::Engine::ClipPlayer, (), Clip);
