#include "combat/bullets/movements/BulletMovement_Stay.h"

#include "combat/bullets/movements/AuthoredBulletMovement.h"

namespace Ashvane {

namespace {

class Handler : public AuthoredBulletMovement<BulletMovement_Stay> {
public:
    void Release() override { ObjectPool<Handler>::Release(this); }
    void Update(float) override {}
};

}  // namespace

BulletMovementHandler& BulletMovement_Stay::CreateHandler(Bullet& bullet) const {
    return ObjectPool<Handler>::Get().Serve(bullet, *this);
}

}  // namespace Ashvane
