/*
 * Passes the colliders that a bullet's shape meets to the bullet's mode, one by one. Cast and
 * Overlap differ only in the query, which a derived class supplies: it fills a buffer on the stack
 * and returns how many entries are valid.
 */
#include "combat/bullets/triggers/BulletTrigger.h"

#include <array>

#include "combat/bullets/Bullet.h"
#include "engine/physics/Collider.h"

namespace Ashvane {

namespace {

// Each hit may destroy later found colliders, the bullet's maker and the bullet itself; `enough` is then set.
void Tell(Bullet& bullet, const Engine::Ref<Engine::Collider>& met, bool& enough) {
    enough = bullet.Maker() == nullptr;
    // A collider that is gone or disabled is skipped without ending the loop.
    if (!enough && met && met->ActiveAndEnabled()) enough = bullet.Mode().OnDetectedTarget(*met);
}

}  // namespace

void BulletTrigger::Cast(Bullet& bullet, Engine::Vector3 direction, float distance) const {
    if (bullet.Maker() == nullptr) return;
    std::array<Engine::Hit, MaxHitCount> hits;
    const int count = InternalCast(bullet, direction, distance, hits);
    bool enough = false;
    // `enough` is tested before `bullet` is used again.
    for (int i = 0; i < count && !enough; i++) Tell(bullet, hits[i].Body, enough);
}

void BulletTrigger::Overlap(Bullet& bullet) const {
    if (bullet.Maker() == nullptr) return;
    std::array<Engine::Ref<Engine::Collider>, MaxHitCount> found;
    const int count = InternalOverlap(bullet, found);
    bool enough = false;
    for (int i = 0; i < count && !enough; i++) Tell(bullet, found[i], enough);
}

}  // namespace Ashvane
