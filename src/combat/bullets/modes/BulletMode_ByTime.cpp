#include "combat/bullets/modes/AuthoredBulletMode.h"
#include "combat/bullets/modes/BulletMode.h"
#include "engine/data/Kinds.h"
#include "variables/DescribeVariables.h"
#include "variables/Variable.h"

namespace Ashvane {

// Hurts each target on its path once.
class BulletMode_ByTime : public BulletMode {
public:
    float Duration = 0;  // seconds
    Variable Damage = 0, DamagePower = 1;

    BulletModeHandler& CreateHandler(Bullet& bullet) const override;

private:
    class Handler;
};

DESCRIBE(BulletMode_ByTime, (), Duration, Damage, DamagePower);

CONTENT_KIND(BulletMode, BulletMode_ByTime);

class BulletMode_ByTime::Handler : public SweepingBulletMode<BulletMode_ByTime> {
public:
    void Release() override { ObjectPool<Handler>::Release(this); }
    bool IsAlive() const override { return m_Timer < m_Asset->Duration; }
};

BulletModeHandler& BulletMode_ByTime::CreateHandler(Bullet& bullet) const {
    return ObjectPool<Handler>::Get().Serve(bullet, *this);
}

}  // namespace Ashvane
