#include "engine/app/CheckContent.h"

#include <algorithm>
#include <filesystem>
#include <iostream>
#include <set>
#include <string>
#include <system_error>
#include <utility>

#include <fmt/format.h>

#include "engine/animation/Animator.h"
#include "engine/animation/Rig.h"
#include "engine/app/Start.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/Template.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"
#include "engine/files/Files.h"
#include "engine/navigation/Columns.h"
#include "engine/physics/BoxCollider.h"

namespace Ashvane::Engine {

namespace {

struct ContentChecks {
    std::vector<void (*)(Faults&)> All;
};

// Collects the mistakes that are logged.
struct Told : Tracked {
    std::set<std::string> Lines;

    Told() { Log::Written().Add(Bind<&Told::Keep>(*this)); }
    void Keep(const std::string& text, const std::string& stack, LogLevel level) {
        if (level != LogLevel::Log) Lines.insert(text);
    }
};

// Finds colliders with a negative size, or one too large for the navigation mesh.
void CheckBox(const BoxCollider& box, const std::string& file, Faults& faults) {
    const auto [x, y, z] = box.Size;
    std::string mistake;
    if (std::min({x, y, z}) < 0) mistake = "the size of its BoxCollider can't be less than 0";
    if (std::max(x, z) > WidestWorld) mistake = fmt::format("its BoxCollider is larger than {} metres", WidestWorld);
    const std::string line = fmt::format("\"{}\": {}", box.Object().Name, mistake);
    const bool isTold =
        std::ranges::any_of(faults.Texts, [&](const std::string& text) { return text.ends_with(line); });
    if (!mistake.empty() && !isTold) faults.AddAt(file, line);  // once for all instances of a template
}

// Checks colliders and animations. Rig itself logs parts that an animation moves and the figure lacks.
void CheckParts(const Asset& asset, Faults& faults) {
    const auto* const figure = dynamic_cast<const Template*>(&asset);
    if (figure == nullptr) return;
    const std::string file = PerWorld<AssetStore>().FileOf(asset.Address);
    for (const BoxCollider* const box : figure->Original().Below<BoxCollider>(true)) CheckBox(*box, file, faults);
    for (const Animator* const animator : figure->Original().Below<Animator>(true)) {
        if (animator->Machine) Rig(animator->Object(), *animator->Machine);
    }
}

// Finds files that no catalogue names, in folders that have named files of the same type.
void CheckFolders(Faults& faults) {
    const AssetStore& store = PerWorld<AssetStore>();
    std::set<std::filesystem::path> named;
    std::set<std::pair<std::filesystem::path, std::filesystem::path>> sorts;  // pairs of folder and extension
    for (const std::string& address : store.Addresses()) {
        const std::filesystem::path file = store.FileOf(address);
        named.insert(file);
        if (file.has_parent_path()) sorts.emplace(file.parent_path(), file.extension());
    }
    for (const auto& [folder, extension] : sorts) {
        std::error_code none;
        const std::string place = Files::Path(Files::Folder::Content, folder.string());
        for (const auto& entry : std::filesystem::directory_iterator(place, none)) {
            const std::filesystem::path name = entry.path().filename(), file = folder / name;
            if (name.extension() != extension || name == "catalogue.json" || named.contains(file)) continue;
            faults.AddAt(file.string(), "no catalogue names it");
        }
    }
}

}  // namespace

void AddContentCheck(void (*check)(Faults&)) { PerWorld<ContentChecks>().All.push_back(check); }

bool CheckContent(const Faults& found) {
    const Told told;
    AssetStore& store = PerWorld<AssetStore>();
    const std::vector<std::string> addresses = store.Addresses();
    std::vector<Asset*> loaded;
    for (const std::string& address : addresses) {
        if (Asset* const asset = store.Hold(address)) loaded.push_back(asset);  // a failed load was logged
    }
    Faults faults;
    for (const Asset* const asset : loaded) CheckParts(*asset, faults);
    CheckFolders(faults);
    CheckFirstScenes(faults);
    for (const auto check : PerWorld<ContentChecks>().All) check(faults);
    for (const std::string& text : faults.Texts) Log::Write(LogLevel::Error, text);
    const std::size_t mistakes = found.Texts.size() + told.Lines.size();
    for (Asset* const asset : loaded) store.Release(*asset);
    std::cout << fmt::format("{} assets, {} mistake{}\n", addresses.size(), mistakes, mistakes == 1 ? "" : "s");
    return mistakes == 0;
}

}  // namespace Ashvane::Engine
