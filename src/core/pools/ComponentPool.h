#pragma once

#include <string>
#include <typeinfo>

#include "core/pools/AbstractPool.h"
#include "core/time/TransformFollower.h"
#include "engine/base/Error.h"
#include "engine/scene/Objects.h"

namespace Ashvane {

// Pooled components, each on its own object, below a root that survives scene changes.
template <class TComponent> class ComponentPool : public AbstractPool<TComponent> {
public:
    explicit ComponentPool(std::string rootName) : m_Root(&Engine::CreateObject(std::move(rootName)).GetTransform()) {
        Engine::Persist(m_Root->Object());
    }

protected:
    TComponent& NewItem() override {
        auto object =
            std::make_unique<Engine::SceneObject>("PoolItem->" + Engine::ReadableName(typeid(TComponent).name()));
        return Engine::AddToScene(std::move(object), m_Root.Get()).template Add<TComponent>();
    }
    void OnRelease(TComponent& item) override { TransformFollowerExtension::StopFollow(&item.GetTransform()); }

private:
    Engine::Ref<Engine::Transform> m_Root;
};

}  // namespace Ashvane
