/*
 * Lets other headers name the animation types without their definitions.
 */
#pragma once

namespace Ashvane::Engine {

class Animator;
class ClipPlayer;
class StateBehaviour;
class StateMachine;
class Tinted;
class Tween;
struct ClipInfo;
struct StateInfo;

}  // namespace Ashvane::Engine
