#include "combat/bullets/modes/BulletMode_ByTime.h"

#include "combat/bullets/modes/AuthoredBulletMode.h"

namespace Ashvane {

namespace {

class Handler : public SweepingBulletMode<BulletMode_ByTime> {
public:
    void Release() override { ObjectPool<Handler>::Release(this); }
    bool IsAlive() const override { return m_Timer < m_Asset->Duration; }
};

}  // namespace

BulletModeHandler& BulletMode_ByTime::CreateHandler(Bullet& bullet) const {
    return ObjectPool<Handler>::Get().Serve(bullet, *this);
}

}  // namespace Ashvane
