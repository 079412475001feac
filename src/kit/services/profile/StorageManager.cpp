#include "kit/services/profile/StorageManager.h"

#include <algorithm>

#include "engine/data/Read.h"
#include "engine/files/Settings.h"
#include "engine/loop/Time.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageDemo.h"

namespace Halvexkit {

namespace {

struct ReadyProfile {
    bool Ready = false;
};

std::string RecordName(const StorageBase& record) { return Engine::ReadableName(typeid(record).name()); }

}  // namespace

void CountStorageChange(Author by, bool syncForce, bool syncForceRemote) {
    StorageManager& storage = StorageManager::Instance();
    if (by == Author::Player) storage.NoteChangeByPlayer();
    storage.SetLocalVersion(storage.LocalVersion() + 1);
    storage.SyncForce |= syncForce;
    storage.SyncForceRemote |= syncForceRemote;
}

bool StorageManager::Ready() { return Engine::PerWorld<ReadyProfile>().Ready; }

void StorageManager::Init(std::vector<std::unique_ptr<StorageBase>> records) {
    if (std::exchange(m_Inited, true)) return;
    for (std::unique_ptr<StorageBase>& record : records) {
        std::erase_if(m_Records, [&](const auto& old) { return RecordName(*old) == RecordName(*record); });
        m_Records.push_back(std::move(record));
    }
    if (FindStorage<StorageDemo>() == nullptr) m_Records.push_back(std::make_unique<StorageDemo>());
    ReadFromLocal();
    DeviceHelper::UseKeeper(static_cast<IDeviceIdKeeper*>(this));
    Engine::PerWorld<ReadyProfile>().Ready = true;
}

std::string StorageManager::Written(bool withNulls) const {
    std::vector<Engine::Json::Member> members;
    for (const auto& record : m_Records) members.push_back({RecordName(*record), record->Written(withNulls)});
    Engine::Json profile = Engine::Json::Object(std::move(members));
    m_UnknownRecords.AddTo(profile);
    return profile.Text();
}

Engine::Json StorageManager::Parsed(std::string_view json) const {
    Engine::Faults faults{.OnlyWhere = true};  // the log shows where the faults are, not the profile's values
    Engine::Json tree = Engine::Json::Parse(json, "profile", faults);
    if (!faults && !tree.IsObject()) faults.Add(tree, "it has no records");
    for (const auto& record : m_Records) {
        const Engine::Json& values = tree[RecordName(*record)];
        if (!values.IsNull() && !values.IsObject()) faults.Add(values, "this is no record");
    }
    if (faults) throw Engine::Error(faults.Text());
    return tree;
}

void StorageManager::FromJson(std::string_view json) { Merge(Parsed(json)); }

void StorageManager::Merge(const Engine::Json& stored) {
    Engine::Faults faults{.OnlyWhere = true};
    for (const auto& record : m_Records) {
        const Engine::Json& values = stored[RecordName(*record)];
        if (!values.IsNull()) record->Merge(values, faults);
    }
    m_UnknownRecords.Take(stored, [this](const std::string& name) {
        return std::ranges::any_of(m_Records, [&](const auto& record) { return RecordName(*record) == name; });
    });
    if (faults) DebugUtil::LogWarning("[storage] " + faults.Text());  // the other values have been read
    onRebuild();
}

void StorageManager::Clear() {
    for (const auto& record : m_Records) record->Clear();
    m_UnknownRecords.Clear();
}

void StorageManager::OnFrame() {
    if (!Ready()) return;
    const float delta = Engine::Time::Delta();
    m_LocalTickTime += delta;
    if (SyncForce || (m_LocalTickTime > m_LocalInterval && m_LastSavedLocalVersion < m_LocalVersion)) {
        m_LocalTickTime = 0;
        SyncForce = false;
        SaveToLocal();
    }
    m_RemoteTickTime += delta;
    if ((m_RemoteTickTime > m_RemoteInterval || SyncForceRemote) && MayUpload()) {
        SyncForceRemote = false;
        m_RemoteTickTime = 0;
        UploadProfile();
    }
    constexpr float longestRefreshInterval = 64;
    m_RefreshTick += delta;
    if (m_RefreshTick > m_RefreshInterval) {
        m_RefreshTick = 0;
        if (m_RefreshInterval < longestRefreshInterval) m_RefreshInterval *= 2;
        UpdateStorageCommon();
    }
}

void StorageManager::OnQuit() {
    Manager::OnQuit();
    if (Ready() && m_LastSavedLocalVersion < m_LocalVersion) SaveToLocal();
}

bool StorageManager::RunOnce(Engine::Listener<> callback) {
    constexpr const char* key = "RunOnce";
    if (Engine::Settings::Has(key)) return false;
    callback();
    Engine::Settings::SetText(key, "True");
    return true;
}

std::optional<std::string> StorageManager::DeviceId() const {
    const auto* const common = FindStorage<StorageCommon>();
    return common != nullptr ? std::optional(common->DeviceId.Get()) : std::nullopt;
}

void StorageManager::SetDeviceId(const std::string& id) { GetStorage<StorageCommon>().DeviceId = id; }

}  // namespace Halvexkit
