/*
 * Creates bullet objects under one persistent root, activates them when they are taken and
 * deactivates them when they come back.
 */
#include "combat/bullets/BulletPool.h"

#include "core/helpers/LayerDefine.h"
#include "engine/scene/Objects.h"

namespace Ashvane {

Engine::Transform& BulletPool::Root() {
    // Also true if the root was destroyed, since m_Root is a Ref; a new one is then made.
    if (!m_Root) {
        m_Root = &Engine::CreateObject("BULLET_POOL").GetTransform();
        Engine::Persist(m_Root->Object());
    }
    return *m_Root;
}

Bullet& BulletPool::NewItem() {
    auto object = std::make_unique<Engine::SceneObject>("Bullet " + std::to_string(m_Counter++));
    object->Layer = LayerDefine::Bullet().Index;
    return Engine::AddToScene(std::move(object), &Root()).Add<Bullet>();
}

void BulletPool::OnGet(Bullet& bullet) { bullet.Object().SetActive(true); }

void BulletPool::OnRelease(Bullet& bullet) {
    // Flying searches below the root, so a bullet must not stay under another parent.
    bullet.GetTransform().SetParent(&Root());
    bullet.Object().SetActive(false);
}

}  // namespace Ashvane
