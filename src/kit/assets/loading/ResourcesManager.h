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

// Loads assets from downloaded bundles. "UI/Icons/Star" is the asset "star" of the bundle "ui/icons.ab"; case is
// ignored. Opens the bundle and those that it needs first. Loaded assets are cached for a while, and stay loaded as
// long as a caller holds them. Main thread only.
class ResourcesManager : public Manager<ResourcesManager>, public IEventHandler<DownloadFileEvent> {
public:
    template <class T> using Loaded = Engine::Listener<const Engine::Held<T>&>;
    using LoaderCompleteHandler = AssetBundleAsyncLoader::LoaderCompleteHandler;

    // Loads at once. Empty, with an error in the log, when there is no such asset of exactly this class.
    // `assetDeepPath`: the part of the name behind the bundle's name, when it has several parts. `forceBundle` only
    // matters before this manager's OnWake: until then assets are searched by the usual suffixes of their class.
    template <class T>
    Engine::Held<T> LoadResource(std::string_view name, bool forceBundle = false, bool addToCache = true,
                                 std::string_view assetDeepPath = {}) {
        return Load(name, typeid(T), forceBundle, addToCache, assetDeepPath).template As<T>();
    }
    // Loads in a later frame. A cached asset is given to the listener inside the call. The listener is always called.
    template <class T> void LoadResourceAsync(std::string_view name, Loaded<T> onFinished, bool isAddCache = true) {
        const auto finished = [onFinished](const Resource& asset) { onFinished(asset.template As<T>()); };
        LoadAsync(name, typeid(T), Engine::BindClosure(*this, finished), isAddCache);
    }
    // Only opens the bundle, in a later frame. The returned loader lives as long as this manager; nullptr for an
    // unknown bundle.
    AssetBundleAsyncLoader* LoadAssetBundleAsync(std::string_view path, LoaderCompleteHandler handler = {});
    OnMemoryAssetBundleManager& AssetBundleCache() { return m_AssetBundleCache; }

    void RemoveCacheByPath(std::string_view name) { m_DicCacheObject.erase(KeyOf(name)); }
    // Removes it from the cache and releases its bundle once. `free`: an atlas is forgotten, too. The asset is unloaded
    // as soon as no caller holds it.
    void ReleaseRes(std::string_view path, bool free = false);
    static void UnLoadAllCache() {}  // nothing to do: assets that no caller and no cache holds are unloaded at once
    void Clear();                    // empties the cache and closes all bundles

    void SetBundleCacheDuration(int seconds) { m_BundleCacheDuration = seconds; }
    void SetObjectCacheDuration(int seconds) { m_ObjectCacheDuration = seconds; }
    // True: assets and bundles are never released automatically.
    void SetAlwaysCache(bool isOn) { m_AlwaysCache = isOn; }

    // Atlases by their names in one of the known folders. With UseSDAtlas, "Common" stands for "Common.SD".
    void AddAtlasPrefix(std::string prefix) { m_AtlasPrefixList.push_back(std::move(prefix)); }
    void UseSDAtlas(bool useSd) { m_UseSdAtlas = useSd; }
    bool IsSdVariant() const { return m_UseSdAtlas; }
    Engine::SpriteAtlas* LoadSpriteAtlas(std::string_view name);
    // The listener gets an atlas from each folder that has one, or nullptr once when none has it.
    void LoadSpriteAtlasAsync(std::string_view name, Engine::Listener<Engine::SpriteAtlas*> onFinished);
    // The next request loads it again, though maybe from the cache of assets. Its pictures may be on the screen and
    // stay.
    void UnloadSpriteAtlas(std::string_view name);
    void UnloadSpriteAtlasImmediate(std::string_view name);  // also empties that cache and ends its pictures
    void ReleaseAtlas(std::string_view path, bool free = false) { ReleaseRes(path, free); }
    Engine::Sprite* GetSprite(std::string_view atlasPath, std::string_view spriteName);

    // Atlases by their names without folder. The settings have the paths of a large and a small version. The small one
    // is also used when the large one isn't downloaded.
    Engine::SpriteAtlas* LoadSpriteAtlasVariant(std::string_view atlasName, bool forceBundle = false);
    Engine::Sprite* GetSpriteVariant(std::string_view atlasName, std::string_view spriteName, bool forceBundle = false);
    // Path of its bundle; throws for an unknown atlas.
    std::string GetNormalSpriteAtlasPath(std::string_view atlasName) const;
    void UnloadSpriteAtlasImmediateVariant(std::string_view atlasName) { ReleaseLoaded(atlasName); }

    // For AssetBundleAsyncLoader.
    AssetBundleAsyncLoader* CreateLoader(const std::string& abFileName);  // nullptr for an unknown bundle
    void Request(AssetBundleAsyncLoader& loader, LoaderCompleteHandler handler);
    // Call when the bundles that it needs have been loaded.
    void Enqueue(AssetBundleAsyncLoader& loader) { m_RequestQueue.push_back(&loader); }

    void OnNotify(const DownloadFileEvent& event) override;  // closes the old bundle when a new file was downloaded

protected:
    void OnWake() override;
    void OnFrame() override;

private:
    static constexpr int MAX_DEPENDENCY_DEEP = 6, MAX_REQUEST = 50;

    using Resource = Engine::Held<Engine::Asset>;
    struct CacheObject {
        Resource obj;
        float time = 0;  // game time of the load
    };
    struct LoadedAtlas {
        Engine::Held<Engine::SpriteAtlas> Atlas;
        std::string Path;  // path by which it was loaded
    };
    struct Visits {  // the bundles that one load has visited
        std::vector<std::string> Opened;
        // By bundle. One is visited again only at a smaller depth, since the limit then allows more of the bundles that
        // it needs.
        std::map<std::string, int> Depths;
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
    Resource FindCached(const std::string& key, const std::type_info& kind) const;
    // False when the entry has no asset of exactly this class any more.
    static bool TryGetCoValue(const CacheObject& cacheObject, const std::type_info& kind, Resource& value);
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
    void Forget(std::string_view name);  // `name`: its key in m_LoadedAtlasDict, also below
    void ForgetIncompleteAtlases();
    void ReleaseLoaded(std::string_view name);
    std::string GetExistingSpriteAtlasPath(std::string_view atlasName) const;

    bool m_UseSdAtlas = false, m_AlwaysCache = false;
    std::map<std::string, LoadedAtlas, std::less<>> m_LoadedAtlasDict;  // by path; variants by name without folder
    std::multimap<std::string, LoadedAtlas, std::less<>> m_ForgottenAtlases;  // their pictures may still be in use
    std::vector<std::string> m_AtlasPrefixList{"SpriteAtlas/"};
    int m_BundleCacheDuration = 20, m_ObjectCacheDuration = 120;  // seconds
    std::map<std::string, CacheObject> m_DicCacheObject;

    OnMemoryAssetBundleManager m_AssetBundleCache;
    std::map<std::string, std::unique_ptr<AssetBundleAsyncLoader>> m_LoaderCache;
    std::vector<AssetBundleAsyncLoader*> m_NonCompleteLoaders;  // requested since the last frame
    std::deque<AssetBundleAsyncLoader*> m_RequestQueue;         // ready to be read
    int m_RequestRemain = MAX_REQUEST;                          // how many more files may be read at the same time
    bool m_IsCurrentLoading = false;
};

}  // namespace Halvexkit::Asset
