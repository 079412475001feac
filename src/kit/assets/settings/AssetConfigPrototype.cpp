#include "kit/assets/settings/AssetConfigPrototype.h"

#include <algorithm>
#include <map>

#include "engine/assets/AssetFile.h"
#include "engine/base/Text.h"
#include "kit/assets/files/FilePathTools.h"
#include "kit/assets/settings/AssetConfigController.h"
#include "kit/assets/settings/DescribeBundleGroup.h"
#include "kit/runtime/settings/BuiltInSettings.h"

DESCRIBE(Halvexkit::Asset::AssetConfigPrototype, (), Groups);

namespace Halvexkit::Asset {

namespace {

constexpr std::string_view WholePathMark = "\\/";  // a pattern that contains this is matched with the whole path

using Folders = std::map<std::string, BundleState>;  // by path of the folder

// The folders that match a pattern, and the folder that was searched.
std::pair<std::string, FilePathTools::Paths> Find(const std::string& pattern) {
    const std::string root = FilePathTools::GetAssetEditorPath("");
    const std::size_t mark = pattern.find(WholePathMark);
    const bool isWholePath = mark != pattern.npos && mark > 0;
    std::string plain = pattern;
    while (isWholePath && plain.find(WholePathMark) != plain.npos) {
        plain = FilePathTools::ReplaceFirst(plain, WholePathMark, "");
    }
    const std::size_t slash = plain.rfind('/');
    const std::string folder = slash != plain.npos ? plain.substr(0, slash) : "";
    if (isWholePath) {
        return {folder, FilePathTools::GetDirectoriesEx(root + folder, "^" + root + pattern + "$",
                                                        SearchOption::AllDirectories)};
    }
    return {folder, FilePathTools::GetDirectories(root + folder, "^" + plain.substr(slash + 1) + "$",
                                                  SearchOption::TopDirectoryOnly)};
}

void Expand(const BundleState& pattern, const AssetConfigController& controller, Folders& into) {
    const std::string root = FilePathTools::GetAssetEditorPath("");
    const auto [folder, directories] = Find(pattern.Path);
    const std::string base = folder.empty() ? root : root + folder + "/";
    for (const std::string& directory : directories) {
        const std::string path = directory.substr(root.size());
        if (std::ranges::count(controller.ActivityResPaths, path) > 0) continue;
        if (FilePathTools::GetFiles(directory, "^(?!\\.)", SearchOption::TopDirectoryOnly).empty()) continue;
        BundleState bundle = pattern;
        bundle.Path = path;
        bundle.PathOutside = Engine::Format(
            bundle.PathOutside, Engine::Utf16::ToLower(directory.substr(std::min(base.size(), directory.size()))));
        into[path] = std::move(bundle);
    }
}

}  // namespace

const AssetConfigPrototype& AssetConfigPrototype::Instance() {
    return BuiltInSettings<AssetConfigPrototype>(AssetConfigPrototypePath);
}

void AssetConfigPrototype::Modify(AssetConfigController& controller, bool includeOutside) const {
    for (std::size_t i = 0; i < Groups.size(); i++) {
        BundleGroup group = Groups[i];
        // Patterns of folders that ship with the app come last, so that they override the others.
        std::vector<BundleState> patterns = std::exchange(group.Paths, {});
        std::ranges::stable_sort(patterns, {}, &BundleState::InInitialPacket);
        Folders folders;
        if (!includeOutside) {
            for (const BundleState& kept : controller.Groups.at(i).GetOutsideBundles()) folders[kept.Path] = kept;
        }
        for (const BundleState& pattern : patterns) {
            if (includeOutside || !pattern.FromOutside) Expand(pattern, controller, folders);
        }
        for (auto& [path, bundle] : folders) group.Paths.push_back(std::move(bundle));
        controller.Groups.at(i) = std::move(group);
    }
}

void AssetConfigPrototype::Load(const Engine::AssetFile& file, Engine::Faults& faults) {
    Engine::Read(file.Tree(faults), *this, faults);
}

}  // namespace Halvexkit::Asset
