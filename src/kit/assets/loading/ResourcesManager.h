#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/assets/Held.h"
#include "engine/base/Text.h"
#include "engine/loop/Routine.h"
#include "engine/render/SpriteAtlas.h"
#include "kit/assets/loading/AssetBundleAsyncLoader.h"
#include "kit/assets/loading/OnMemoryAssetBundleManager.h"
#include "kit/runtime/Manager.h"
#include "kit/runtime/events/IEventHandler.h"
#include "kit/runtime/events/UpdateEvents.h"

namespace Halvexkit::Asset {

// Loads assets out of downloaded bundles. "UI/Icons/Star" is the asset "star" of the bundle "ui/icons.ab"; case doesn't
// count. Its bundle and those that it needs are opened first. What was loaded is remembered for a while, and lives as
// long as anybody holds it. Main thread only.
class ResourcesManager : public Manager<ResourcesManager>, public IEventHandler<DownloadFileEvent> {
public:
    template <class T> using Loaded = Engine::Listener<const Engine::Held<T>&>;

    // At once; none, with a message, when there is no such asset. `assetDeepPath` is the end of the name that stands in
    // the bundle, when that is more than the last part.
    template <class T>
    Engine::Held<T> LoadResource(std::string_view name, bool addToCache = true, std::string_view assetDeepPath = {}) {
        const std::string key = KeyOf(name);
        if (auto cached = Cached<T>(key)) return cached;
        if (!m_AlwaysCache) TryClearCache();
        return Take<T>(key, SubLoadResource(key, KeyOf(assetDeepPath), typeid(T)), addToCache);
    }
    // In a later frame, or inside the call when it is remembered. The listener is called in any case.
    template <class T> void LoadResourceAsync(std::string_view name, Loaded<T> onFinished, bool isAddCache = true) {
        const std::string key = KeyOf(name);
        if (auto cached = Cached<T>(key)) return onFinished(cached);
        if (!m_AlwaysCache) TryClearCache();
        const auto opened = [this, key, onFinished, isAddCache](const Engine::Bundle::Opened& bundle) {
            const std::string address = bundle != nullptr ? bundle->AddressOf<T>(FileOf(key)) : "";
            onFinished(Take<T>(key, address, isAddCache));
        };
        LoadAssetBundleAsync(BundleOf(key), Engine::BindClosure<const Engine::Bundle::Opened&>(*this, opened));
    }
    // The bundle alone, for who asks it himself.
    void LoadAssetBundleAsync(std::string_view path, AssetBundleAsyncLoader::Handler handler);

    void RemoveCacheByPath(std::string_view name) { m_DicCacheObject.erase(KeyOf(name)); }
    void ReleaseRes(std::string_view path);  // forgets it, and gives its bundle back once
    void Clear();                            // forgets all, and closes all bundles

    void SetBundleCacheDuration(int seconds) { m_BundleCacheDuration = seconds; }
    void SetObjectCacheDuration(int seconds) { m_ObjectCacheDuration = seconds; }
    void SetAlwaysCache(bool isOn) { m_AlwaysCache = isOn; }  // nothing is forgotten by itself

    // Atlases, by their names in one of the known folders. Where small ones are used, "Common" means "Common.SD".
    void AddAtlasPrefix(std::string prefix) { m_AtlasPrefixList.push_back(std::move(prefix)); }
    void UseSDAtlas(bool useSd) { m_UseSdAtlas = useSd; }
    bool IsSdVariant() const { return m_UseSdAtlas; }
    Engine::SpriteAtlas* LoadSpriteAtlas(std::string_view name);
    void LoadSpriteAtlasAsync(std::string_view name, Engine::Listener<Engine::SpriteAtlas*> onFinished);
    void UnloadSpriteAtlas(std::string_view name);  // forgets it
    void UnloadSpriteAtlasImmediate(std::string_view name);
    Engine::Sprite* GetSprite(std::string_view atlasPath, std::string_view spriteName);

    // Atlases by their bare names, for which the settings have a large and a small one. The small one also stands in
    // for a large one that isn't downloaded.
    Engine::SpriteAtlas* LoadSpriteAtlasVariant(std::string_view atlasName);
    Engine::Sprite* GetSpriteVariant(std::string_view atlasName, std::string_view spriteName);
    std::string GetNormalSpriteAtlasPath(std::string_view atlasName) const;  // its bundle; throws for an unknown one
    void UnloadSpriteAtlasImmediateVariant(std::string_view atlasName);

    // For the loaders.
    OnMemoryAssetBundleManager& Bundles() { return m_AssetBundleCache; }
    AssetBundleAsyncLoader* CreateLoader(const std::string& abFileName);  // none: nobody knows such a bundle
    void Enqueue(AssetBundleAsyncLoader& loader) { m_RequestQueue.push_back(&loader); }
    void OnFileLoaded() { m_RequestRemain++; }

    void OnNotify(const DownloadFileEvent& event) override;  // a new file takes the place of an open one

protected:
    void OnWake() override;
    void OnFrame() override;

private:
    static constexpr int MAX_DEPENDENCY_DEEP = 6, MAX_REQUEST = 50;
    struct CacheObject {
        Engine::Held<Engine::Asset> obj;
        float time = 0;  // of the game's clock
    };
    using Atlas = Engine::Held<Engine::SpriteAtlas>;

    static std::string KeyOf(std::string_view name);
    static std::string BundleOf(std::string_view key);
    static std::string FileOf(std::string_view key);

    template <class T> Engine::Held<T> Cached(const std::string& key) const {
        const auto found = m_DicCacheObject.find(key);
        const bool isThere = found != m_DicCacheObject.end() && dynamic_cast<T*>(found->second.obj.Get()) != nullptr;
        return isThere ? Engine::Held<T>::Now(found->second.obj->Address) : Engine::Held<T>();
    }
    template <class T> Engine::Held<T> Take(const std::string& key, const std::string& address, bool addToCache) {
        if (address.empty()) return {};
        if (addToCache) AddCache(key, address);
        return Engine::Held<T>::Now(address);
    }
    void AddCache(const std::string& key, const std::string& address);
    void TryClearCache();

    std::string SubLoadResource(const std::string& key, const std::string& deepPath, const std::type_info& kind);
    Engine::Bundle::Opened LoadBundle(const std::string& path, std::vector<std::string>& opened, int depth);
    Engine::Routine UnloadAssetbundle(std::vector<std::string> bundles);
    void OnBundleUnload(const std::string& name);

    std::vector<std::string> AtlasPaths(std::string_view name) const;
    void ReleaseAtlas(const std::string& path);
    std::string GetExistingSpriteAtlasPath(std::string_view atlasName) const;

    bool m_UseSdAtlas = false, m_AlwaysCache = false;
    std::map<std::string, Atlas, std::less<>> m_LoadedAtlasDict;
    std::vector<std::string> m_AtlasPrefixList{"SpriteAtlas/"};
    int m_BundleCacheDuration = 20, m_ObjectCacheDuration = 120;  // seconds
    std::map<std::string, CacheObject, std::less<>> m_DicCacheObject;

    OnMemoryAssetBundleManager m_AssetBundleCache;
    std::map<std::string, std::unique_ptr<AssetBundleAsyncLoader>> m_LoaderCache;
    std::vector<AssetBundleAsyncLoader*> m_NonCompleteLoaders;  // asked for since the last frame
    std::deque<AssetBundleAsyncLoader*> m_RequestQueue;         // these wait for a place
    int m_RequestRemain = MAX_REQUEST;
};

}  // namespace Halvexkit::Asset
