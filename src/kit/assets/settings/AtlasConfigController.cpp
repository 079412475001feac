#include "kit/assets/settings/AtlasConfigController.h"

#include <algorithm>

#include "engine/assets/AssetFile.h"
#include "engine/base/Log.h"
#include "engine/data/Read.h"
#include "kit/assets/files/FilePathTools.h"
#include "kit/runtime/settings/BuiltInSettings.h"

DESCRIBE(Halvexkit::Asset::AtlasPathNode, (), AtlasName, HdPath, SdPath);
DESCRIBE(Halvexkit::Asset::AtlasConfigController, (), AtlasPathNodeList);

namespace Halvexkit::Asset {

const AtlasConfigController& AtlasConfigController::Instance() {
    return BuiltInSettings<AtlasConfigController>(AtlasConfigPath);
}

const AtlasPathNode* AtlasConfigController::GetAtlasPath(std::string_view atlasName) const {
    const std::string_view name = atlasName.substr(atlasName.rfind('/') + 1);
    const auto found = std::ranges::find(AtlasPathNodeList, name, &AtlasPathNode::AtlasName);
    return found != AtlasPathNodeList.end() ? &*found : nullptr;
}

void AtlasConfigController::ParseAtlasPath(const std::string& dataFolder) {
    SearchDirectory(dataFolder + "/Export/", "SpriteAtlas");
}

void AtlasConfigController::SearchDirectory(const std::string& root, const std::string& folder) {
    constexpr auto Level = SearchOption::TopDirectoryOnly;
    for (const std::string& file : FilePathTools::GetFiles(root + folder, R"(\.spriteatlas$)", Level)) {
        const bool isSmallTwin = file.substr(file.rfind('/') + 1).find(".SD") != file.npos;
        if (isSmallTwin) continue;
        Engine::Log::Write(Engine::LogLevel::Log, file);
        AddAtlasPathNode(file.substr(root.size(), file.rfind('.') - root.size()));
    }
    for (const std::string& inner : FilePathTools::GetDirectories(root + folder, "", Level)) {
        SearchDirectory(root, inner.substr(root.size()));
    }
}

void AtlasConfigController::AddAtlasPathNode(const std::string& relativePath) {
    const std::string name = relativePath.substr(relativePath.rfind('/') + 1);
    auto node = std::ranges::find(AtlasPathNodeList, name, &AtlasPathNode::AtlasName);
    if (node == AtlasPathNodeList.end()) node = AtlasPathNodeList.insert(node, {.AtlasName = name});
    if (relativePath.find("/Sd/") != relativePath.npos) {
        node->SdPath = relativePath;
    } else {
        node->HdPath = relativePath;
        if (relativePath.find("/Hd/") == relativePath.npos) node->SdPath = relativePath + ".SD";
    }
}

std::string AtlasConfigController::Text() const { return Engine::Write(*this).Text(2) + "\n"; }

void AtlasConfigController::Load(const Engine::AssetFile& file, Engine::Faults& faults) {
    Engine::Read(file.Tree(faults), *this, faults);
}

}  // namespace Halvexkit::Asset
