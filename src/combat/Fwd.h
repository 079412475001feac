#pragma once

namespace Ashvane {

class Actor;
class BulletSystem;
class DamageSettings;
class DamageSystem;
class DamageTaker;
class IDamageCreator;
class IDamageMaker;
class IDamageTaker;
class MonsterActor;
class PlayerActor;
struct DamageInfo;
struct DamageResult;

}  // namespace Ashvane
