#pragma once

#include <memory>
#include <type_traits>
#include <vector>

#include "core/events/NiceDelegate.h"
#include "core/pools/IdleItems.h"
#include "core/time/TransformFollower.h"
#include "engine/scene/Objects.h"

namespace Ashvane {

// Pooled copies of one asset or scene object. The pool owns copies of assets; copies of objects belong to their scene.
template <class TAsset> class AssetPool {
public:
    explicit AssetPool(TAsset* asset) : m_Asset(asset) {}
    AssetPool(const AssetPool&) = delete;
    AssetPool& operator=(const AssetPool&) = delete;
    virtual ~AssetPool() = default;

    NiceDelegate<TAsset*> GetListener, ReleaseListener;
    NiceDelegate<> ClearListener;

    TAsset* Get() {  // nullptr when there is no free copy and the original was destroyed
        TAsset* copy = nullptr;
        while (copy == nullptr && !m_Pool.Empty()) copy = m_Pool.Pop();
        if (copy == nullptr && m_Asset) copy = &Copy();
        GetListener.Invoke(copy);
        OnGet(copy);
        return copy;
    }
    void Release(TAsset* copy) {  // ignores nullptr and copies that were already released
        if (copy == nullptr || !m_Pool.Claim(*copy)) return;
        if constexpr (IsObject) TransformFollowerExtension::StopFollow(&copy->GetTransform());
        m_Pool.Push(*copy);
        ReleaseListener.Invoke(copy);
        OnRelease(*copy);
    }
    void Clear() {  // forgets the free copies
        ClearListener.Invoke();
        OnClear();
        m_Pool.Clear();
    }

protected:
    virtual void OnGet(TAsset*) {}
    virtual void OnRelease(TAsset&) {}
    virtual void OnClear() {}

private:
    static constexpr bool IsObject = std::is_same_v<TAsset, Engine::SceneObject>;

    TAsset& Copy() {
        if constexpr (IsObject) {
            return Engine::Clone(*m_Asset);
        } else {
            return *m_Copies.emplace_back(std::make_unique<TAsset>(*m_Asset));
        }
    }

    Engine::Ref<TAsset> m_Asset;
    std::vector<std::unique_ptr<TAsset>> m_Copies;
    IdleItems<TAsset> m_Pool;
};

}  // namespace Ashvane
