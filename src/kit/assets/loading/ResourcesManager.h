#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/assets/Held.h"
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
    using LoaderCompleteHandler = AssetBundleAsyncLoader::LoaderCompleteHandler;

    // At once; none, with a message, when there is no such asset of exactly this class. `assetDeepPath` is the end of
    // the name that doesn't belong to the bundle's, when that is more than the last part. `forceBundle` matters only
    // before this manager has come to life: until then an asset is looked for by its class's usual suffixes.
    template <class T>
    Engine::Held<T> LoadResource(std::string_view name, bool forceBundle = false, bool addToCache = true,
                                 std::string_view assetDeepPath = {}) {
        return Load(name, typeid(T), forceBundle, addToCache, assetDeepPath).template As<T>();
    }
    // In a later frame, or inside the call when it is remembered. The listener is called in any case.
    template <class T> void LoadResourceAsync(std::string_view name, Loaded<T> onFinished, bool isAddCache = true) {
        const auto finished = [onFinished](const Resource& asset) { onFinished(asset.template As<T>()); };
        LoadAsync(name, typeid(T), Engine::BindClosure<const Resource&>(*this, finished), isAddCache);
    }
    // The bundle alone, in a later frame. Its loader stays as long as this manager; it is none for an unknown bundle.
    AssetBundleAsyncLoader* LoadAssetBundleAsync(std::string_view path, LoaderCompleteHandler handler = {});
    OnMemoryAssetBundleManager& AssetBundleCache() { return m_AssetBundleCache; }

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
    void ReleaseAtlas(std::string_view path) { ReleaseRes(path); }
    Engine::Sprite* GetSprite(std::string_view atlasPath, std::string_view spriteName);

    // Atlases by their bare names, for which the settings have a large and a small one. The small one also stands in
    // for a large one that isn't downloaded.
    Engine::SpriteAtlas* LoadSpriteAtlasVariant(std::string_view atlasName, bool forceBundle = false);
    Engine::Sprite* GetSpriteVariant(std::string_view atlasName, std::string_view spriteName, bool forceBundle = false);
    std::string GetNormalSpriteAtlasPath(std::string_view atlasName) const;  // its bundle; throws for an unknown one
    void UnloadSpriteAtlasImmediateVariant(std::string_view atlasName) { ReleaseLoaded(atlasName); }

    // For the loaders.
    AssetBundleAsyncLoader* CreateLoader(const std::string& abFileName);  // none: nobody knows such a bundle
    void Request(AssetBundleAsyncLoader& loader, LoaderCompleteHandler handler);
    void Enqueue(AssetBundleAsyncLoader& loader) { m_RequestQueue.push_back(&loader); }  // what it needs is there

    void OnNotify(const DownloadFileEvent& event) override;  // a new file takes the place of an open one

protected:
    void OnWake() override;
    void OnFrame() override;

private:
    static constexpr int MAX_DEPENDENCY_DEEP = 6, MAX_REQUEST = 50;

    using Resource = Engine::Held<Engine::Asset>;
    struct CacheObject {
        Resource obj;
        float time = 0;  // of the game's clock
    };
    struct LoadedAtlas {
        Engine::Held<Engine::SpriteAtlas> Atlas;
        std::string Path;  // by which it was loaded
    };
    struct Visits {  // of one load to a bundle and those that it needs
        std::vector<std::string> Opened;
        std::map<std::string, int> Depths;  // a bundle is visited again only from nearer: then more of its needs count
    };

    static std::string KeyOf(std::string_view name);

    Resource Load(std::string_view name, const std::type_info& kind, bool forceBundle, bool addToCache,
                  std::string_view assetDeepPath);
    void LoadAsync(std::string_view name, const std::type_info& kind, Loaded<Engine::Asset> onFinished,
                   bool isAddCache);
    Resource LoadBySuffix(const std::string& key, const std::type_info& kind, bool addToCache);
    Resource SubLoadResource(const std::string& key, const std::type_info& kind, bool addToCache,
                             const std::string& deepPath = {});
    Resource Take(const Engine::Bundle& bundle, const std::string& key, const std::type_info& kind, bool addToCache);
    const Resource* FindCached(const std::string& key, const std::type_info& kind) const;
    void TryClearCache();

    Engine::Bundle::Opened LoadBundle(const std::string& path, Visits& visits, int depth);
    Engine::Routine UnloadAssetbundle(std::vector<std::string> bundles);
    void CheckNewLoaders();
    void CheckQueue();
    void LoadBundleAsync(AssetBundleAsyncLoader& loader);
    void LoadComplete(AssetBundleAsyncLoader& loader, const Engine::Bundle::Opened& bundle);
    bool EndCircle();

    std::vector<std::string> AtlasPaths(std::string_view name) const;
    Engine::SpriteAtlas* Remember(std::string_view name, LoadedAtlas atlas);
    void ReleaseLoaded(std::string_view name);  // an atlas, by its key among the loaded ones
    std::string GetExistingSpriteAtlasPath(std::string_view atlasName) const;

    bool m_UseSdAtlas = false, m_AlwaysCache = false;
    std::map<std::string, LoadedAtlas, std::less<>> m_LoadedAtlasDict;  // by path, and variants by bare name
    std::vector<std::string> m_AtlasPrefixList{"SpriteAtlas/"};
    int m_BundleCacheDuration = 20, m_ObjectCacheDuration = 120;  // seconds
    std::map<std::string, CacheObject> m_DicCacheObject;

    OnMemoryAssetBundleManager m_AssetBundleCache;
    std::map<std::string, std::unique_ptr<AssetBundleAsyncLoader>> m_LoaderCache;
    std::vector<AssetBundleAsyncLoader*> m_NonCompleteLoaders;  // asked for since the last frame
    std::deque<AssetBundleAsyncLoader*> m_RequestQueue;         // these wait for a place
    int m_RequestRemain = MAX_REQUEST;                          // places: so many files may be read at a time
    bool m_IsCurrentLoading = false;
};

}  // namespace Halvexkit::Asset
