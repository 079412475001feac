#pragma once

#include <vector>

#include "core/pools/ArrayPool.h"
#include "engine/physics/Hit.h"

namespace Ashvane {

// Pooled buffers for physics queries. The caller returns them with `ArrayPoolRelease::Release(std::move(hits))`.
class RaycastHitPool {
public:
    using Hits = std::vector<Engine::Hit>;
    using Colliders = std::vector<Engine::Ref<Engine::Collider>>;

    static constexpr int Tiny = 4, Small = 8, Middle = 16, Large = 32;

    static Hits GetRaycastHit(int size) { return ArrayPool<Engine::Hit>::Get(size); }
    static Hits TinyRaycastHit() { return GetRaycastHit(Tiny); }
    static Hits SmallRaycastHit() { return GetRaycastHit(Small); }
    static Hits MiddleRaycastHit() { return GetRaycastHit(Middle); }
    static Hits LargeRaycastHit() { return GetRaycastHit(Large); }

    static Colliders GetOverlay(int size) { return ArrayPool<Engine::Ref<Engine::Collider>>::Get(size); }
    static Colliders TinyOverlay() { return GetOverlay(Tiny); }
    static Colliders SmallOverlay() { return GetOverlay(Small); }
    static Colliders MiddleOverlay() { return GetOverlay(Middle); }
    static Colliders LargeOverlay() { return GetOverlay(Large); }
};

}  // namespace Ashvane
