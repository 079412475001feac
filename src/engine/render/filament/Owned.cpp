/*
 * Gives Filament's objects back to their engine: owned pointers through GiveBack, entities through
 * their destructor.
 */
#include "engine/render/filament/Owned.h"

#include <filament/Engine.h>
#include <filament/Scene.h>
#include <utils/EntityManager.h>

#include <utility>

namespace Ashvane::Engine {

template <class T> void GiveBack<T>::operator()(T* thing) const { To->destroy(thing); }

// The template's body is only in this file, so a type needs a line here before Owned can destroy
// it elsewhere; without one, linking fails.
template struct GiveBack<filament::ColorGrading>;
template struct GiveBack<filament::IndexBuffer>;
template struct GiveBack<filament::Material>;
template struct GiveBack<filament::MaterialInstance>;
template struct GiveBack<filament::RenderTarget>;
template struct GiveBack<filament::Renderer>;
template struct GiveBack<filament::Scene>;
template struct GiveBack<filament::SwapChain>;
template struct GiveBack<filament::Texture>;
template struct GiveBack<filament::VertexBuffer>;
template struct GiveBack<filament::View>;

Entity::Entity(filament::Engine& engine)
    : m_Engine(&engine), m_Id(utils::Entity::smuggle(engine.getEntityManager().create())) {}

// Swaps, so the entity held before isn't destroyed here but together with `other`.
Entity& Entity::operator=(Entity&& other) noexcept {
    std::swap(m_Engine, other.m_Engine);
    std::swap(m_Scene, other.m_Scene);
    std::swap(m_Id, other.m_Id);
    return *this;
}

Entity::~Entity() {
    // Moving out of an entity leaves the id 0, which means that there is nothing to destroy.
    if (m_Id == 0) return;
    const utils::Entity entity = utils::Entity::import(m_Id);
    // The scene comes first, while the id is still valid; then the components go, and the id
    // itself last.
    if (m_Scene != nullptr) m_Scene->remove(entity);
    m_Engine->destroy(entity);
    m_Engine->getEntityManager().destroy(entity);
}

void Entity::Enter(filament::Scene& scene) {
    m_Scene = &scene;
    scene.addEntity(utils::Entity::import(m_Id));
}

}  // namespace Ashvane::Engine
