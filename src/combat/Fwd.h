#pragma once

namespace Ashvane {

class Actor;
class BulletSystem;
class DamageSystem;
class IDamageTaker;
class MonsterActor;
class PlayerActor;

}  // namespace Ashvane
