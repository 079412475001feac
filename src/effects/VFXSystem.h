#pragma once

#include <map>
#include <memory>
#include <string>

#include "core/pools/AsyncPrefabPool.h"
#include "core/systems/SystemBase.h"
#include "effects/Fwd.h"

namespace Ashvane {

// Makes effects by address and takes them back into its pools. An unknown address gives the empty effect, never
// nullptr.
class VFXSystem : public SystemBase {
public:
    VFXSystem();
    ~VFXSystem() override;

    // The effect is there within this call when its template is loaded, else in a later frame. The effect may end by
    // itself: keep a `Lease` to it across waits.
    Engine::Pending<VFXInstance*> GetInstance(std::string vfx, bool autoActive);
    Engine::Pending<VFXInstance*> GetInstance(std::string vfx, Engine::Vector3 position, Engine::Quaternion rotation,
                                              float scale);
    // The listener places the effect before it is shown. Nothing is shown when the listener's receiver or
    // `followTarget` is destroyed before that.
    void CreateInstance(std::string vfx, Engine::Listener<VFXInstance&> onCreate);
    void CreateInstance(std::string vfx, Engine::Transform& followTarget, const TransformFollower::Params& followParams,
                        Engine::Listener<VFXInstance&> onCreate = {});

    // The effect fades first. nullptr, the empty effect and effects that already fade are ignored.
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

    Engine::Ref<Engine::SceneObject> m_Root;  // the object "VFX_POOL", above all pooled effects
    Engine::Ref<VFXInstance> m_Empty;
    std::map<std::string, std::unique_ptr<Pool>> m_PoolMap;
};

}  // namespace Ashvane
