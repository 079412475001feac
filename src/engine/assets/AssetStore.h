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

#include "engine/assets/Asset.h"
#include "engine/assets/Catalogue.h"

namespace Ashvane::Engine {

// The world's loaded assets and waiting requests. `Assets` is how everybody else asks.
class AssetStore {
public:
    ~AssetStore();
    // Of several catalogues the first that knows a key serves it.
    void AddCatalogue(Catalogue catalogue);
    bool Knows(std::string_view addressOrLabel) const;
    std::vector<std::string> Labelled(std::string_view addressOrLabel) const;
    std::string FileOf(std::string_view address) const;  // as messages name it; empty when there is none
    std::vector<std::string> Addresses(std::string_view kind = {}) const;  // of one kind, or all of them, for checks

    // Answers one request in the completions step of a later frame, in the order of the calls.
    using Completion = std::function<void(AssetStore&)>;
    void Queue(std::string_view address, Completion complete);
    void HoldBack(std::string_view address);  // for tests: requests for it wait ...
    void LetGo(std::string_view address);     // ... until here

    // Loads at once, or counts one more holder. None when unknown, which is silent, or broken, which is logged.
    Asset* Hold(std::string_view address);
    void Release(Asset& asset);
    std::shared_ptr<const void> Share(Asset& held);  // gives that one hold back with its last copy
    void RefuseKind(Asset& asset);                   // the caller wanted another class: logged and released

    // While an asset loads, what it refers to is held for it and released with it. It does without what isn't there,
    // which is logged.
    Asset* HoldForLoading(std::string_view address, const std::string& where);
    bool IsNeedMissing() const { return !m_Loading.empty() && m_Loading.back().IsNeedMissing; }  // until now
    // Somebody will load it later.
    void Expect(std::string_view address, const std::string& where);

    using Maker = std::unique_ptr<Asset> (*)();
    Asset* BuiltIn(std::string_view path, std::type_index kind, Maker make);

    // Assets made in code: for tests, and for what the engine itself brings.
    Asset& Put(std::string address, std::unique_ptr<Asset> asset);
    std::vector<std::string> StillHeld() const;  // addresses with open loads, for the check at a world's end

private:
    struct Loaded {
        std::unique_ptr<Asset> Thing;
        int Holders = 0;
        bool MadeInCode = false;         // the store's own
        std::vector<std::string> Needs;  // held for it
    };

    struct Loading {
        std::vector<std::string> Needs;
        bool IsNeedMissing = false;
    };

    Loaded* LoadNow(std::string_view address);
    void LetEnd(const std::string& address);

    std::vector<Catalogue> m_Catalogues;
    std::map<std::string, Loaded, std::less<>> m_Loaded;
    std::vector<Loading> m_Loading;               // innermost last
    std::set<std::string, std::less<>> m_Missed;  // each is reported once
    bool m_KnowsAll = true;                       // else some catalogue can't be read, and may have what is missed
    std::map<std::string, std::vector<Completion>, std::less<>> m_HeldBack;
    std::map<std::pair<std::string, std::type_index>, std::unique_ptr<Asset>> m_BuiltIn;
};

}  // namespace Ashvane::Engine
