#include "engine/assets/AssetStore.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <utility>

#include "engine/assets/AssetFile.h"
#include "engine/assets/ModelsAhead.h"
#include "engine/assets/OpenBundles.h"
#include "engine/base/Error.h"
#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Kinds.h"
#include "engine/files/Files.h"
#include "engine/loop/MainThread.h"

namespace Ashvane::Engine {

namespace {

constexpr std::size_t LongestChain = 50;  // of assets that refer to each other; the game's own are 4 long

void LogFaults(const Faults& faults) {
    for (const std::string& text : faults.Texts) Log::Write(LogLevel::Error, text);
}

// Reads the file into the asset. On any fault, logs it and returns false; the asset may then be incomplete.
bool Fill(Asset& asset, const AssetFile& file) {
    Faults faults;
    if (!Guard::Run([&] { asset.Load(file, faults); })) faults.Texts.push_back(file.Name() + ": it can't be loaded");
    LogFaults(faults);
    return !faults;
}

// Finds a built-in resource by its path without suffix; authored files come before generated ones.
std::filesystem::path FindBuiltIn(std::string_view path) {
    std::error_code none;
    for (const Files::Folder folder : {Files::Folder::Resources, Files::Folder::MadeResources}) {
        const std::filesystem::path whole = Files::Path(folder, path);
        for (const auto& entry : std::filesystem::directory_iterator(whole.parent_path(), none)) {
            if (entry.path().stem() == whole.stem() && entry.is_regular_file()) return entry.path();
        }
    }
    return {};
}

// The kind and file that an address stands for.
struct Source {
    std::string Kind;
    bool IsSound = true;  // false: its catalogue entry is faulty, which was logged
    AssetFile File;
    const Bundle* From = nullptr;  // the bundle that holds it; nullptr for the game's own assets
};

std::optional<Source> FindSource(const std::vector<std::shared_ptr<const Catalogue>>& catalogues,
                                 std::string_view address) {
    for (const auto& catalogue : catalogues) {
        const Catalogue::Entry* const entry = catalogue->Find(address);
        if (entry == nullptr) continue;
        return Source{entry->Kind, entry->IsSound,
                      AssetFile(catalogue->PathOf(*entry), catalogue->ShownPathOf(*entry), entry->Settings)};
    }
    const OpenBundles& bundles = PerWorld<OpenBundles>();
    const std::optional<OpenBundles::Piece> piece = bundles.Find(address);
    if (!piece) return std::nullopt;
    return Source{piece->Entry->Kind, true,
                  AssetFile(std::string(address), bundles.ShownName(*piece), piece->Entry->Settings), piece->Bundle};
}

}  // namespace

AssetStore::~AssetStore() {
    MainThread::DropPosted();  // completions that no frame will run may hold assets
    std::string held;
    for (const std::string& address : StillHeld()) held += " \"" + address + "\"";
    if (!held.empty()) Guard::Report(std::make_exception_ptr(Error("nobody released" + held)));
}

void AssetStore::AddCatalogue(Catalogue catalogue) {
    m_KnowsAll = m_KnowsAll && catalogue.IsRead();
    m_Catalogues.push_back(std::make_shared<const Catalogue>(std::move(catalogue)));
}

bool AssetStore::Knows(std::string_view key) const { return !Labelled(key).empty(); }

std::vector<std::string> AssetStore::Labelled(std::string_view key) const {
    if (m_Loaded.contains(key)) return {std::string(key)};
    for (const auto& catalogue : m_Catalogues) {
        if (catalogue->Find(key) != nullptr) return {std::string(key)};
        if (auto labelled = catalogue->Labelled(key); !labelled.empty()) return labelled;
    }
    if (PerWorld<OpenBundles>().Find(key)) return {std::string(key)};
    return {};
}

std::vector<std::string> AssetStore::Addresses(std::string_view kind) const {
    std::vector<std::string> addresses;
    for (const auto& catalogue : m_Catalogues) {
        for (const Catalogue::Entry& entry : catalogue->Entries()) {
            if (kind.empty() || entry.Kind == kind) addresses.push_back(entry.Address);
        }
    }
    return addresses;
}

void AssetStore::Queue(std::string_view address, Completion complete) {
    MainThread::Require();
    if (const auto held = m_HeldBack.find(address); held != m_HeldBack.end()) {
        held->second.push_back(std::move(complete));
        return;
    }
    MainThread::Post([this, complete = std::move(complete), models = ReadAhead(address)] { complete(*this); });
}

std::shared_ptr<const void> AssetStore::ReadAhead(std::string_view address) const {
    if (!IsWatched || IsInMemory(address)) return nullptr;
    if (!FileOf(address).ends_with(".json")) return nullptr;  // it shows no model
    std::set<std::string, std::less<>> loaded = m_Cache.Addresses();
    for (const auto& [each, asset] : m_Loaded) loaded.insert(each);
    return PerWorld<ModelsAhead>().Begin(m_Catalogues, address, std::move(loaded));
}

void AssetStore::HoldBack(std::string_view address) { m_HeldBack.try_emplace(std::string(address)); }

void AssetStore::LetGo(std::string_view address) {
    const auto held = m_HeldBack.find(address);
    if (held == m_HeldBack.end()) return;
    std::vector<Completion> waiting = std::move(held->second);
    m_HeldBack.erase(held);
    for (Completion& complete : waiting) Queue(address, std::move(complete));
}

bool AssetStore::IsInMemory(std::string_view address) const {
    return m_Loaded.contains(address) || m_Cache.Contains(address);
}

Asset* AssetStore::Hold(std::string_view address) {
    LoadedAsset* const loaded = LoadNow(address);
    if (loaded == nullptr) return nullptr;
    loaded->Holders++;
    return loaded->Thing.get();
}

Asset* AssetStore::HoldForLoading(std::string_view address, const std::string& where) {
    LoadedAsset* const owner = m_Loading.empty() ? nullptr : m_Loading.back();
    LoadedAsset* const need = LoadNow(address);
    if (need == nullptr) {
        Expect(address, where);
        if (owner != nullptr) owner->Thing->IsNeedMissing = true;
        return nullptr;
    }
    // Assets that refer to each other would never end if each held the other. So the inner one doesn't hold the outer.
    const bool isOuter = std::ranges::count(m_Loading, need) > 0;
    if (!isOuter) need->Holders++;
    if (owner != nullptr) {
        if (!isOuter) owner->Needs.push_back(need->Thing->Address);
        owner->MayBeCached = owner->MayBeCached && need->MayBeCached && !isOuter;
        owner->Thing->IsNeedMissing = owner->Thing->IsNeedMissing || need->Thing->IsNeedMissing;
    }
    return need->Thing.get();
}

void AssetStore::Expect(std::string_view address, const std::string& where) {
    if (Knows(address)) return;
    if (!m_Loading.empty()) m_Loading.back()->Thing->IsNeedMissing = true;
    if (!m_Missed.emplace(address).second || !m_KnowsAll) return;
    Log::Write(LogLevel::Error, fmt::format("{}: there is no asset \"{}\"", where, address));
}

std::string AssetStore::FileOf(std::string_view address) const {
    for (const auto& catalogue : m_Catalogues) {
        if (const auto* const entry = catalogue->Find(address)) return catalogue->ShownPathOf(*entry);
    }
    return {};
}

LoadedAsset* AssetStore::LoadNow(std::string_view address) {
    if (const auto found = m_Loaded.find(address); found != m_Loaded.end()) return &found->second;
    if (m_Loading.empty()) CopiedComponents = 0, m_Incomplete.clear();  // a new load begins
    const auto incomplete = m_Incomplete.find(address);
    if (incomplete != m_Incomplete.end() && incomplete->second) return Find(*incomplete->second);
    if (LoadedAsset* const cached = TakeFromCache(address)) return cached;
    const std::optional<Source> source = FindSource(m_Catalogues, address);
    const auto* const kind = source ? Kinds<Asset>::Find(source->Kind) : nullptr;
    if (kind == nullptr || !source->IsSound || m_Missed.contains(address)) return nullptr;  // was already logged
    if (m_Loading.size() == LongestChain) {
        if (!m_CutOff.emplace(address).second) return nullptr;
        Log::Write(LogLevel::Error, fmt::format("{}: more than {} assets refer to each other in a chain",
                                                source->File.Name(), LongestChain));
        return nullptr;
    }
    const std::size_t copiedBefore = CopiedComponents;
    const std::string key(address);
    LoadedAsset& loaded = m_Loaded[key];
    loaded.Thing = kind->Create();
    loaded.Thing->Address = key;
    loaded.Thing->Name = std::filesystem::path(source->File.Name()).stem();
    // A bundle may be replaced, and the code that loads bundles has a cache for their assets.
    loaded.MayBeCached = source->From == nullptr && !loaded.Thing->ChangesAtRunTime();
    m_Loading.push_back(&loaded);  // it is in m_Loaded before it is filled, since assets may refer to each other
    const bool isWhole = [&] {
        const OpenBundles::Loading names(source->From);
        return Fill(*loaded.Thing, source->File);
    }();
    m_Loading.pop_back();
    if (!isWhole) {
        CopiedComponents = copiedBefore;
        m_Missed.emplace(key);
        loaded.MayBeCached = false;
        LetEnd(key);
        return nullptr;
    }
    if (source->From != nullptr && loaded.Thing->IsNeedMissing) {
        // The bundle that it lacks may arrive. So the next load doesn't find this asset and reads the file again.
        AssetCache::Entry entry = m_Loaded.extract(key);
        loaded.Thing->Address = entry.key() = fmt::format("{} ({})", key, loaded.Thing->InstanceId());
        m_Loaded.insert(std::move(entry));
        m_Incomplete[key] = loaded.Thing.get();
    }
    return &loaded;
}

// The assets that it refers to are still in the cache, too, or loaded.
LoadedAsset* AssetStore::TakeFromCache(std::string_view address) {
    AssetCache::Entry cached = m_Cache.Take(address);
    if (cached.empty()) return nullptr;
    LoadedAsset& loaded = m_Loaded.insert(std::move(cached)).position->second;
    loaded.Thing->Return();
    for (const std::string& need : loaded.Needs) Hold(need);
    return &loaded;
}

LoadedAsset* AssetStore::Find(const Asset& asset) {
    const auto found = m_Loaded.find(asset.Address);
    return found != m_Loaded.end() && found->second.Thing.get() == &asset ? &found->second : nullptr;
}

void AssetStore::Release(Asset& asset) {
    LoadedAsset* const loaded = Find(asset);
    if (loaded == nullptr) {
        Log::Write(LogLevel::Error, "\"" + asset.Name + "\" was released but never loaded");
        return;
    }
    if (--loaded->Holders <= 0) LetEnd(asset.Address);
}

// References read as nullptr at once. The memory is freed in the next completions step at the earliest, since callers
// may still be using the asset.
void AssetStore::LetEnd(const std::string& address) {
    AssetCache::Entry ended = m_Loaded.extract(address);
    LoadedAsset& asset = ended.mapped();
    asset.Thing->End();
    const std::vector<std::string> needs = asset.Needs;
    const std::shared_ptr<Asset> unused = asset.MayBeCached ? m_Cache.Add(std::move(ended)) : std::move(asset.Thing);
    if (unused != nullptr) MainThread::Post([unused] {});
    for (const std::string& need : needs) {
        if (const auto needed = m_Loaded.find(need); needed != m_Loaded.end()) Release(*needed->second.Thing);
    }
}

std::shared_ptr<const void> AssetStore::Share(Asset& held) {
    return {&held, [this, asset = Ref<Asset>(&held)](const void*) {
                if (asset) Release(*asset);
            }};
}

std::shared_ptr<const void> AssetStore::ShareAgain(const Asset& asset) {
    LoadedAsset* const loaded = Find(asset);
    if (loaded == nullptr) return nullptr;
    loaded->Holders++;
    return Share(*loaded->Thing);
}

void AssetStore::RefuseKind(Asset& asset) {
    Log::Write(LogLevel::Error, "\"" + asset.Address + "\" is of another kind than the one asked for");
    Release(asset);
}

Asset* AssetStore::BuiltIn(std::string_view path, std::type_index kind, Maker make) {
    const auto key = std::pair(std::string(path), kind);
    if (const auto found = m_BuiltIn.find(key); found != m_BuiltIn.end()) return found->second.get();
    const std::filesystem::path file = FindBuiltIn(path);
    if (file.empty()) return nullptr;
    std::unique_ptr<Asset> asset = make();
    asset->Name = file.stem();
    const std::string shownName = std::string(path) + file.extension().string();
    const bool isWhole = Fill(*asset, AssetFile(file, shownName, {}));
    return (m_BuiltIn[key] = isWhole ? std::move(asset) : nullptr).get();
}

Asset& AssetStore::Put(std::string address, std::unique_ptr<Asset> asset) {
    asset->Address = address;
    LoadedAsset& loaded = m_Loaded[std::move(address)];
    loaded.Thing = std::move(asset);
    loaded.Holders = 1;
    loaded.MadeInCode = true;
    return *loaded.Thing;
}

std::vector<std::string> AssetStore::StillHeld() const {
    std::vector<std::string> held;
    for (const auto& [address, loaded] : m_Loaded) {
        if (loaded.Holders > (loaded.MadeInCode ? 1 : 0)) held.push_back(address);
    }
    return held;
}

}  // namespace Ashvane::Engine
