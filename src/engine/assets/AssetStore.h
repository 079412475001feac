#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/assets/AssetCache.h"
#include "engine/assets/Catalogue.h"
#include "engine/base/Ref.h"

namespace Ashvane::Engine {

// The world's loaded assets and waiting requests. Other code uses `Assets`.
class AssetStore {
public:
    ~AssetStore();
    // Earlier catalogues take precedence when several have the same address.
    void AddCatalogue(Catalogue catalogue);
    bool Knows(std::string_view addressOrLabel) const;
    std::vector<std::string> Labelled(std::string_view addressOrLabel) const;
    std::string FileOf(std::string_view address) const;                    // path for messages; "" when unknown
    std::vector<std::string> Addresses(std::string_view kind = {}) const;  // for checks: of one kind, or all

    bool IsWatched = false;  // somebody sees each frame: other threads prepare what would make one late

    // Runs `complete` in the completions step of a later frame, in the order of the calls.
    using Completion = std::function<void(AssetStore&)>;
    void Queue(std::string_view address, Completion complete);
    void HoldBack(std::string_view address);  // for tests: delays requests for this address ...
    void LetGo(std::string_view address);     // ... until this call

    bool IsInMemory(std::string_view address) const;  // so that `Hold` reads no file
    // Loads the asset at once, or adds a holder when it is loaded already. nullptr when the address is unknown, which
    // isn't logged, or the file is faulty, which is.
    Asset* Hold(std::string_view address);
    void Release(Asset& asset);
    std::shared_ptr<const void> Share(Asset& held);  // releases one hold when the last copy ends
    // Adds a holder of that kind to a loaded asset. nullptr for an asset that isn't loaded by its address.
    std::shared_ptr<const void> ShareAgain(const Asset& loaded);
    void RefuseKind(Asset& asset);  // for an asset of another class than requested: logs it and releases the hold

    // Loads an asset that the one being loaded refers to; it is released together with that one. nullptr when it is
    // missing, which is logged: the owner loads without it. Other code uses `HoldNamed`.
    Asset* HoldForLoading(std::string_view address, const std::string& where);
    // Whether the asset being loaded refers to a missing one, as far as it has been read.
    bool IsNeedMissing() const { return !m_Loading.empty() && m_Loading.back()->Thing->IsNeedMissing; }
    // Logs an unknown address that will be loaded later. `where` names the file that has it.
    void Expect(std::string_view address, const std::string& where);

    // Components that templates have brought into the asset being loaded and into all that it refers to.
    std::size_t CopiedComponents = 0;

    using Maker = std::unique_ptr<Asset> (*)();
    Asset* BuiltIn(std::string_view path, std::type_index kind, Maker make);

    // Adds an asset that code made: for tests and for the engine's built-in assets.
    Asset& Put(std::string address, std::unique_ptr<Asset> asset);
    std::vector<std::string> StillHeld() const;  // addresses that weren't released, for the check at the end of a world

private:
    std::shared_ptr<const void> ReadAhead(std::string_view address) const;
    LoadedAsset* LoadNow(std::string_view address);
    LoadedAsset* TakeFromCache(std::string_view address);
    LoadedAsset* Find(const Asset& asset);
    void LetEnd(const std::string& address);

    std::vector<std::shared_ptr<const Catalogue>> m_Catalogues;  // shared with threads that read ahead
    AssetCache::Assets m_Loaded;
    AssetCache m_Cache;
    std::vector<LoadedAsset*> m_Loading;  // assets being loaded, innermost last
    // Assets of bundles that lack a part, by the address that this load has read them from.
    std::map<std::string, Ref<Asset>, std::less<>> m_Incomplete;
    std::set<std::string, std::less<>> m_Missed;  // addresses that failed, so that each is logged only once
    std::set<std::string, std::less<>> m_CutOff;  // addresses at which a chain was too long, likewise
    bool m_KnowsAll = true;  // false: a catalogue couldn't be read, so unknown addresses aren't logged
    std::map<std::string, std::vector<Completion>, std::less<>> m_HeldBack;
    std::map<std::pair<std::string, std::type_index>, std::unique_ptr<Asset>> m_BuiltIn;
};

}  // namespace Ashvane::Engine
