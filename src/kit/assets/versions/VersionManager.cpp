#include "kit/assets/versions/VersionManager.h"

#include <charconv>
#include <filesystem>

#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "engine/files/Files.h"
#include "engine/loop/Time.h"
#include "engine/net/HttpCall.h"
#include "engine/scene/StartRoutine.h"
#include "kit/assets/files/FilePathTools.h"
#include "kit/assets/settings/AssetConfigController.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/helpers/BuiltInText.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageManager.h"
#include "kit/services/transport/APIManager.h"

namespace Halvexkit::Asset {

using Engine::Wait;

namespace {

constexpr const char* BuiltInFile = "versionfile/Version";
constexpr float ProtectedTime = 900, NoTime = -86400;  // marks on the game's clock

// None, and the reason in the log, when the server gave no version document.
VersionManager::Document ReadReply(const Engine::HttpResult& result, const std::string& url) {
    const int status = result.Reply.Status;
    if (result.State != Engine::HttpState::Finished) {
        DebugUtil::LogError("Response null. Server unreachable? Try again later. {0}", url);
    } else if (status < 200 || status > 299) {
        DebugUtil::LogError("Unexpected response from server: {0}, StatusCode = {1}", url, status);
    } else {
        try {
            return VersionInfo::Parse(result.Reply.Body, url);
        } catch (const Engine::Error& error) {
            DebugUtil::LogError(error.what());
        }
    }
    return nullptr;
}

}  // namespace

// The documents

VersionManager::Document VersionManager::BuiltInDocument() {
    try {
        return VersionInfo::Parse(BuiltInText(BuiltInFile), BuiltInFile);
    } catch (const Engine::Error& error) {
        DebugUtil::LogError(error.what());
        return std::make_shared<VersionInfo>();
    }
}

std::string VersionManager::LocalCopy() { return FilePathTools::persistentDataPath_Platform() + "/" + versionFileName; }

VersionManager::Document VersionManager::LoadVersionFileInDownloadPath() {
    DebugUtil::Log("LoadVersionFileInDownloadPath: " + LocalCopy());
    const std::optional<std::string> text = Engine::Files::Read(LocalCopy());
    if (!text) return nullptr;
    try {
        return VersionInfo::Parse(*text, versionFileName);
    } catch (const Engine::Error& error) {
        DebugUtil::LogError(error.what());
        return nullptr;
    }
}

void VersionManager::SaveVersionFile() const {
    CreateFile(FilePathTools::persistentDataPath_Platform(), versionFileName, m_LocalVersionFile->Text());
}

void VersionManager::CreateFile(const std::string& path, std::string_view filename, std::string_view info) {
    const std::string file = path + "/" + std::string(filename);
    DebugUtil::Log("write version:" + file);
    const Engine::Files::Outcome outcome = Engine::Files::Write(file, std::string(info) + "\n");
    if (!outcome.Good) throw Engine::Error(outcome.Text);
}

void VersionManager::LoadVersionFile(Engine::Listener<bool> onComplete) {
    if (IsVersionInfoValid()) return onComplete(true);
    Engine::StartRoutine(*this, LoadBoth(std::move(onComplete)));
}

Engine::Routine VersionManager::LoadBoth(Engine::Listener<bool> onComplete) {
    co_yield Wait::For(LoadLocalVersionFile({}));
    co_yield Wait::For(LoadRemoteVersionFile(std::move(onComplete)));
}

Engine::Routine VersionManager::LoadLocalVersionFile(Engine::Listener<> onComplete) {
    m_LocalVersionFile = LoadVersionFileInDownloadPath();
    if (m_LocalVersionFile == nullptr) m_LocalVersionFile = BuiltInDocument();
    onComplete();
    co_return;
}

Engine::Routine VersionManager::LoadRemoteVersionFile(Engine::Listener<bool> onComplete) {
    if (m_OfflineMode) {
        m_RemoteVersionFile = BuiltInDocument();
        onComplete(true);
        co_return;
    }
    const std::string url = FilePathTools::AssetBundleDownloadPath() + "/" + RemoteVersionFileName();
    const auto sent = Engine::HttpSend({.Method = "GET", .Url = url, .ConnectSeconds = 5, .TotalSeconds = 10});
    co_yield Wait::For(sent);
    const Document document = ReadReply(sent.Value(), url);
    m_RemoteVersionFile = document != nullptr ? document : BuiltInDocument();
    if (document != nullptr) {
        m_LastDownloadRemoteVersionTime = Engine::Time::Now();
        auto* const record =
            StorageManager::Ready() ? StorageManager::Instance().FindStorage<StorageCommon>() : nullptr;
        if (record != nullptr) record->ResVersion = document->Version;
    }
    onComplete(document != nullptr);
}

int VersionManager::GetVersionCode() {
    const std::string& text = AssetConfigController::Instance().VersionCode;
    int code = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), code);
    if (error == std::errc() && end == text.data() + text.size()) return code;
    DebugUtil::LogWarning("version is not in proper format. err = {0}", "\"" + text + "\" is no whole number");
    return 0;
}

std::string VersionManager::RemoteVersionFileName() {
    return "Version." + AssetConfigController::Instance().VersionCode + ".txt";
}

std::string VersionManager::GetResDesplayVersion() const {
    std::string version = m_RemoteVersionFile != nullptr ? m_RemoteVersionFile->Version : "v0.0.0";
    std::ranges::replace(version, '_', '.');
    return version;
}

bool VersionManager::IsVersionInfoValid() const {
    return m_LocalVersionFile != nullptr && m_RemoteVersionFile != nullptr && m_LastDownloadRemoteVersionTime > 0 &&
           Engine::Time::Now() - m_LastDownloadRemoteVersionTime < downloadRemoteVersionCD;
}

// Without the server

void VersionManager::StartOfflineMode() {
    m_OfflineMode = true;
    Engine::StartRoutine(*this, ShouldQuiteOffline());
}

Engine::Routine VersionManager::ShouldQuiteOffline() {
    co_yield Wait::Seconds(10);
    while (!Network::API::APIManager::Instance().HasNetwork()) co_yield Wait::Seconds(1);
    m_OfflineMode = false;
}

void VersionManager::UseBuiltInDocuments() {
    m_LastCheckAppVersionTime = m_LastDownloadRemoteVersionTime = ProtectedTime;  // nobody asks the server meanwhile
    m_LocalVersionFile = BuiltInDocument();
    m_RemoteVersionFile = BuiltInDocument();
}

void VersionManager::StartProtect() { StartProtectAndMergeDownloadedVersions(nullptr); }

void VersionManager::StartProtectAndMergeDownloadedVersions(const Document& downloadedVersionFile) {
    UseBuiltInDocuments();
    const VersionInfo none;
    for (const auto& [key, group] : (downloadedVersionFile != nullptr ? *downloadedVersionFile : none).ResGroups) {
        VersionItemInfo* const local = m_LocalVersionFile->GetVersionItemInfo(key);
        if (local == nullptr) {
            DebugUtil::Log("StartProtectAndMergeDownloadedVersions ResGroups " + key);
            m_LocalVersionFile->Add(key, group);
            m_RemoteVersionFile->Add(key, group);
            continue;
        }
        for (const auto& [name, bundle] : group->AssetBundles) {
            if (local->Find(name) != nullptr) continue;
            DebugUtil::Log("StartProtectAndMergeDownloadedVersions AssetBundles " + name);
            local->Add(name, bundle);
            m_RemoteVersionFile->GetVersionItemInfo(key)->Add(name, bundle);
        }
    }
    SaveVersionFile();
    ProtectMode = true;
}

void VersionManager::EndProtect() {
    m_LastCheckAppVersionTime = m_LastDownloadRemoteVersionTime = NoTime;
    m_OfflineMode = ProtectMode = false;
}

}  // namespace Halvexkit::Asset
