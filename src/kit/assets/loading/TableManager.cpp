#include "kit/assets/loading/TableManager.h"

#include <filesystem>

#include "engine/assets/DataAssets.h"
#include "engine/files/Files.h"
#include "kit/assets/loading/ResourcesManager.h"
#include "kit/runtime/DebugUtil.h"

namespace Halvexkit::Config {

namespace {

std::string TableName(const std::type_info& type) {
    std::string name = Engine::Utf16::ToLower(Engine::FullName(type.name()));
    for (std::size_t place = 0; (place = name.find("::", place)) != name.npos;) name.replace(place, 2, ".");
    for (std::size_t place = 0; (place = name.find("table", place)) != name.npos;) name.erase(place, 5);
    return name;
}

}  // namespace

void TableManager::InitLocation(const std::string& path) {
    m_TableLocation = path;
    m_TestConfigPath = Engine::Files::Path(Engine::Files::Folder::Persistent, "TestConfig");
}

std::optional<std::string> TableManager::GetTextAsset(const std::type_info& type) const {
    return Find(type, m_TestConfigPath, m_TableLocation);
}

std::optional<std::string> TableManager::GetTextAsset(const std::type_info& type,
                                                      const std::string& tableLocation) const {
    return Find(type, tableLocation, tableLocation);
}

bool TableManager::CheckDebugConfigDirExists(const std::string& folder) {
    return DebugUtil::LogEnable && std::filesystem::is_directory(folder);
}

std::optional<std::string> TableManager::Find(const std::type_info& type, const std::string& looseFolder,
                                              const std::string& location) {
    const std::string name = TableName(type);
    if (CheckDebugConfigDirExists(looseFolder)) {
        std::optional<std::string> loose = Engine::Files::Read(looseFolder + "/" + name + ".json");
        if (!loose) throw Engine::Error("there is no \"" + name + ".json\" in " + looseFolder);
        return loose;
    }
    const std::string path = (std::filesystem::path(location) / name).string();
    const auto asset = Asset::ResourcesManager::Instance().LoadResource<Engine::TextAsset>(path);
    return asset ? std::optional(asset->Bytes) : std::nullopt;
}

}  // namespace Halvexkit::Config
