#pragma once

#include <map>
#include <memory>
#include <string>

#include "core/pools/AsyncPrefabPool.h"
#include "core/systems/SystemBase.h"
#include "effects/Fwd.h"

namespace Ashvane {

// Hands out effects by address and takes them back. Whoever asks gets an instance in any case: the empty one when there
// is no such effect.
class VFXSystem : public SystemBase {
public:
    VFXSystem();
    ~VFXSystem() override;

    // In this call when the template is there, else in a later frame. Who keeps it over a wait keeps a `Lease`.
    Engine::Pending<VFXInstance*> GetInstance(std::string vfx, bool autoActive);
    Engine::Pending<VFXInstance*> GetInstance(std::string vfx, Engine::Vector3 position, Engine::Quaternion rotation,
                                              float scale);
    // The listener places the instance before it is shown. Nothing is shown for one, or for a target, who is gone.
    void CreateInstance(std::string vfx, Engine::Listener<VFXInstance&> onCreate);
    void CreateInstance(std::string vfx, Engine::Transform& followTarget, const TransformFollower::Params& followParams,
                        Engine::Listener<VFXInstance&> onCreate = {});

    // It fades first, unless it does so already. None and the empty one are ignored.
    void Release(VFXInstance* instance);
    VFXInstance& Empty();

protected:
    void Start() override;

private:
    using Pool = AsyncPrefabPool<VFXInstance>;

    Engine::SceneObject& Root();
    Pool& PoolOf(const std::string& vfx);
    Engine::Pending<> Create(std::string vfx, Engine::Listener<VFXInstance&> onCreate);
    void ReleaseNow(VFXInstance& instance);

    Engine::Ref<Engine::SceneObject> m_Root;  // "VFX_POOL"
    Engine::Ref<VFXInstance> m_Empty;
    std::map<std::string, std::unique_ptr<Pool>> m_PoolMap;
};

}  // namespace Ashvane
