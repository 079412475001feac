/*
 * Hands out pooled effect objects by address and takes them back. Requests end in the first
 * GetInstance, which waits for the pool of the address and falls back to one shared empty effect;
 * the listener versions run it in a detached coroutine. Release finds the pool by the object's
 * name, so a pooled object must keep its address as its name. The root object and the empty effect
 * are made on first use.
 */
#include "effects/VFXSystem.h"

#include "core/time/Timer.h"
#include "effects/VFXInstance.h"
#include "engine/scene/Objects.h"

namespace Ashvane {

VFXSystem::VFXSystem() = default;
VFXSystem::~VFXSystem() = default;

void VFXSystem::Start() {
    SystemBase::Start();
    Empty();
}

Engine::SceneObject& VFXSystem::Root() {
    if (!m_Root) {
        m_Root = &Engine::CreateObject("VFX_POOL");
        Engine::Persist(*m_Root);
    }
    return *m_Root;
}

VFXInstance& VFXSystem::Empty() {
    if (!m_Empty) {
        auto object = std::make_unique<Engine::SceneObject>("EmptyVFX");
        object->SetActive(false);
        m_Empty = &Engine::AddToScene(std::move(object), &Root().GetTransform()).Add<VFXInstance>();
        m_Empty->LifeTime = 0;
    }
    return *m_Empty;
}

VFXSystem::Pool& VFXSystem::PoolOf(const std::string& vfx) {
    // A new address leaves a null entry here, which the next line fills.
    std::unique_ptr<Pool>& pool = m_PoolMap[vfx];
    if (pool == nullptr) pool = std::make_unique<Pool>(vfx, &Root());
    return *pool;
}

Engine::Pending<VFXInstance*> VFXSystem::GetInstance(std::string vfx, bool autoActive) {
    VFXInstance* instance = nullptr;
    if (!vfx.empty()) instance = co_await PoolOf(vfx).Pop(autoActive);
    if (instance == nullptr) instance = &Empty();
    // The shared empty effect never passes through ReleaseNow, so a flag that its last user set is
    // cleared here.
    instance->DontAutoRelease = false;
    co_return instance;
}

Engine::Pending<VFXInstance*> VFXSystem::GetInstance(std::string vfx, Engine::Vector3 position,
                                                     Engine::Quaternion rotation, float scale) {
    VFXInstance* const instance = co_await GetInstance(std::move(vfx), false);
    instance->GetTransform().SetPose(position, rotation);
    instance->GetTransform().SetLocalScale(Engine::Vector3{1, 1, 1} * scale);
    instance->Object().SetActive(true);
    co_return instance;
}

void VFXSystem::CreateInstance(std::string vfx, Engine::Listener<VFXInstance&> onCreate) {
    Engine::Detach(Create(std::move(vfx), std::move(onCreate)));
}

void VFXSystem::CreateInstance(std::string vfx, Engine::Transform& followTarget,
                               const TransformFollower::Params& followParams, Engine::Listener<VFXInstance&> onCreate) {
    const auto follow = [target = &followTarget, followParams, onCreate](VFXInstance& instance) {
        TransformFollowerExtension::Follow(&instance.GetTransform(), target, followParams);
        onCreate(instance);
    };
    // Bound to the target, so that the closure's raw pointer isn't used once the target is
    // destroyed.
    CreateInstance(std::move(vfx), Engine::BindClosure(followTarget, follow));
}

Engine::Pending<> VFXSystem::Create(std::string vfx, Engine::Listener<VFXInstance&> onCreate) {
    VFXInstance* const instance = co_await GetInstance(std::move(vfx), false);
    // The receiver may have been destroyed during the wait. The effect then goes back unshown,
    // except for the empty one, which belongs to no pool.
    if (onCreate.Gone()) {
        if (instance != &Empty()) ReleaseNow(*instance);
        co_return;
    }
    onCreate(*instance);
    instance->Object().SetActive(true);
}

void VFXSystem::Release(VFXInstance* instance) {
    if (instance == nullptr || instance == &Empty() || !m_PoolMap.contains(instance->Object().Name)) return;
    // Without a fading time, or while it is switched off, there is nothing to fade.
    if (instance->DestroyTime <= 0 || !instance->ActiveAndEnabled()) return ReleaseNow(*instance);
    if (instance->IsFading()) return;
    // The fading effect must not end with the object that it was attached to.
    instance->GetTransform().SetParent(&Root().GetTransform());
    instance->BeginDestroy();
    // The effect may be destroyed before the delay ends, hence the lease.
    const auto end = [this, lease = Engine::Lease<VFXInstance>(instance)] {
        if (lease) ReleaseNow(*lease);
    };
    Timer::DelayAction(instance->DestroyTime, end);
}

void VFXSystem::ReleaseNow(VFXInstance& instance) {
    instance.DontAutoRelease = false;
    PoolOf(instance.Object().Name).Push(&instance);
}

}  // namespace Ashvane
