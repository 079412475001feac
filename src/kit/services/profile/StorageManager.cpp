#include "kit/services/profile/StorageManager.h"

#include <algorithm>

#include "engine/data/Read.h"
#include "engine/files/Settings.h"
#include "engine/loop/Time.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/helpers/StorageUtils.h"
#include "kit/runtime/helpers/WholeNumber.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageDemo.h"

namespace Halvexkit {

namespace {

constexpr const char* DataKey = "StorageData";
constexpr const char* DamagedKey = "StorageData.damaged";  // a copy of a profile that couldn't be read
constexpr const char* LocalVersionKey = "StorageVersion";
constexpr const char* AcknowledgedKey = "RemoteStorageVersion";
constexpr const char* SentKey = "RemoteVersionLocal";

struct ReadyProfile {
    bool Ready = false;
};

std::string RecordName(const StorageBase& record) { return Engine::ReadableName(typeid(record).name()); }

// 0 when no version is stored, or when it is no number. `found` and `missing` are the log lines.
std::uint64_t ReadVersion(const char* key, const char* found, const char* missing) {
    if (!Engine::Settings::Has(key)) {
        DebugUtil::Log(missing);
        return 0;
    }
    const std::uint64_t version = WholeNumber<std::uint64_t>(Utils::ReadFromLocal(key, "0")).value_or(0);
    DebugUtil::Log(found, version);
    return version;
}

void StoreVersion(const char* key, std::uint64_t version) { Utils::SaveToLocal(key, std::to_string(version)); }

}  // namespace

void CountStorageChange(bool syncForce, bool syncForceRemote) {
    StorageManager& storage = StorageManager::Instance();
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

// After an unreadable profile the versions are 0, so that the server's copy replaces it.
void StorageManager::ReadFromLocal() {
    bool sound = true;
    if (Engine::Settings::Has(DataKey)) {
        try {
            FromJson(Utils::ReadFromLocal(DataKey, ""));
        } catch (const Engine::Error& error) {
            sound = false;
            Engine::Settings::SetText(DamagedKey, Engine::Settings::Text(DataKey));
            DebugUtil::LogError("the stored profile is damaged: {0}", error.what());
        }
    } else {
        DebugUtil::Log("No local storage data can read! ");
    }
    constexpr const char *noLocal = "No local storage version can read! ",
                         *noRemote = "No remote storage version can read! ";
    const auto read = [&](const char* key, const char* found, const char* missing) {
        return sound ? ReadVersion(key, found, missing) : 0;
    };
    m_LocalVersion = m_LastSavedLocalVersion = read(LocalVersionKey, " read local version : {0}", noLocal);
    SetRemoteVersionACK(read(AcknowledgedKey, " read remote version : {0}", noRemote));
    SetRemoteVersionSYN(read(SentKey, " read last upload version : {0}", noRemote));
}

void StorageManager::SaveToLocal() {
    if (auto* const common = FindStorage<StorageCommon>()) common->UpdatedAt.Load(DeviceHelper::CurrentTimeMillis());
    Utils::SaveToLocal(DataKey, Written(false));
    StoreVersion(LocalVersionKey, m_LocalVersion);
    StoreVersion(AcknowledgedKey, m_RemoteVersionACK);
    StoreVersion(SentKey, m_RemoteVersionSYN);
    m_LastSavedLocalVersion = m_LocalVersion;
}

void StorageManager::SetRemoteVersionACK(std::uint64_t version) {
    m_RemoteVersionACK = version;
    StoreVersion(AcknowledgedKey, version);
    DebugUtil::Log("[storage] changed remote_verion_ack to {0}", version);
}

void StorageManager::SetRemoteVersionSYN(std::uint64_t version) {
    m_RemoteVersionSYN = version;
    StoreVersion(SentKey, version);
    DebugUtil::Log("[storage] changed remote_verion_syn to {0}", version);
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
