/*
 * Forward declarations that let headers name these types without their definitions.
 */
#pragma once

namespace Ashvane {

class Actor;
class ActorConfiguration;
class AnimatorDirector;
class FlashDirector;
class MonsterActor;
class PlayerActor;
class SlotPoint;
struct AttributeChangeInfo;

}  // namespace Ashvane
