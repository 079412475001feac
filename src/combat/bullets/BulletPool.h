#pragma once

#include "combat/bullets/Bullet.h"
#include "core/pools/AbstractPool.h"

namespace Ashvane {

// Bullets of all kinds, each on an object of its own. They survive scene changes.
class BulletPool : public AbstractPool<Bullet> {
protected:
    Bullet& NewItem() override;
    void OnGet(Bullet& bullet) override;
    void OnRelease(Bullet& bullet) override;

private:
    Engine::Transform& Root();

    Engine::Ref<Engine::Transform> m_Root;  // "BULLET_POOL"
    int m_Counter = 0;
};

}  // namespace Ashvane
