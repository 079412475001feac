/*
 * Declares the combat types by name, so that headers which only point or refer to them needn't
 * include their definitions.
 */
#pragma once

namespace Ashvane {

class Bullet;
class BulletDescriptor;
class BulletFeature;
class BulletLocator;
class BulletMode;
class BulletModeHandler;
class BulletMovement;
class BulletMovementHandler;
class BulletPool;
class BulletSystem;
class BulletTrigger;
class DamageDetector;
class DamageDetectorHandler;
class DamageSettings;
class DamageSystem;
class DamageTaker;
class IDamageCreator;
class IDamageMaker;
class IDamageTaker;
struct BulletEmitter;
struct BulletOrder;
struct DamageDetectorOrder;
struct DamageInfo;
struct DamageResult;

}  // namespace Ashvane
