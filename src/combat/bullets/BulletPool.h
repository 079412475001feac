#pragma once

#include "combat/bullets/Bullet.h"
#include "core/pools/AbstractPool.h"

namespace Ashvane {

// Pooled bullets of all kinds, each on its own object. They survive scene changes.
class BulletPool : public AbstractPool<Bullet> {
public:
    std::vector<Bullet*> Flying() { return Root().Object().Below<Bullet>(); }

protected:
    Bullet& NewItem() override;
    void OnGet(Bullet& bullet) override;
    void OnRelease(Bullet& bullet) override;

private:
    Engine::Transform& Root();

    Engine::Ref<Engine::Transform> m_Root;  // the object "BULLET_POOL", above all bullets
    int m_Counter = 0;
};

}  // namespace Ashvane
