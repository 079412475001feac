/*
 * Gives a bullet a handler that doesn't move it. The handler still comes from a pool and goes back
 * through Release, so its owner treats it like that of a moving bullet.
 */
#include "combat/bullets/movements/AuthoredBulletMovement.h"
#include "combat/bullets/movements/BulletMovement.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

class BulletMovement_Stay : public BulletMovement {
public:
    BulletMovementHandler& CreateHandler(Bullet& bullet) const override;

private:
    class Handler;
};

DESCRIBE(BulletMovement_Stay, ());

CONTENT_KIND(BulletMovement, BulletMovement_Stay);

class BulletMovement_Stay::Handler : public AuthoredBulletMovement<BulletMovement_Stay> {
public:
    void Release() override { ObjectPool<Handler>::Release(this); }
    // Leaves the bullet's transform and `Movement` as they are.
    void Update(float) override {}
};

BulletMovementHandler& BulletMovement_Stay::CreateHandler(Bullet& bullet) const {
    return ObjectPool<Handler>::Get().Serve(bullet, *this);
}

}  // namespace Ashvane
