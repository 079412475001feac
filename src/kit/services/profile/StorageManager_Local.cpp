// The part of StorageManager that reads and writes the stored settings.
#include <ranges>

#include "engine/base/Guard.h"
#include "engine/base/WholeNumber.h"
#include "engine/data/Json.h"
#include "engine/files/Settings.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/helpers/StorageUtils.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageManager.h"

namespace Halvexkit {

namespace {

constexpr const char* DataKey = "StorageData";
constexpr const char* LocalVersionKey = "StorageVersion";
constexpr const char* AcknowledgedKey = "RemoteStorageVersion";
constexpr const char* AcknowledgedChangeKey = "RemoteStorageChange";
constexpr const char* SentKey = "RemoteVersionLocal";
constexpr const char* SentChangeKey = "RemoteChangeLocal";

// A profile that was set aside has the same keys with an ending: this one when it couldn't be read, else its player's
// id. It exists once its data is stored, which is written last and deleted first.
constexpr const char* Damaged = ".damaged";
constexpr const char* Keys[] = {LocalVersionKey, AcknowledgedKey, AcknowledgedChangeKey,
                                SentKey,         SentChangeKey,   DataKey};

bool Exists(const std::string& ending) { return Engine::Settings::Has(DataKey + ending); }

std::string EndingOf(const StorageCommon& player) { return "." + std::to_string(player.PlayerId.Get()); }

void SetAside(const std::string& ending) {
    for (const std::string key : Keys) {
        if (Engine::Settings::Has(key)) {
            Engine::Settings::SetText(key + ending, Engine::Settings::Text(key));
        } else {
            Engine::Settings::Delete(key + ending);
        }
    }
}
void DeleteProfile(const std::string& ending) {
    for (const char* const key : std::views::reverse(Keys)) Engine::Settings::Delete(key + ending);
}

std::optional<std::uint64_t> ReadNumber(const std::string& key) {
    return Engine::WholeNumber<std::uint64_t>(Utils::ReadFromLocal(key, ""));
}

// 0 when no version is stored, or when it is no number. `found` and `missing` are the log lines.
std::uint64_t ReadVersion(const std::string& key, const char* found, const char* missing) {
    if (!Engine::Settings::Has(key)) {
        DebugUtil::Log(missing);
        return 0;
    }
    const std::uint64_t version = ReadNumber(key).value_or(0);
    DebugUtil::Log(found, version);
    return version;
}

void StoreNumber(const std::string& key, std::optional<std::uint64_t> number) {
    if (!number) return Engine::Settings::Delete(key);
    Utils::SaveToLocal(key, std::to_string(*number));
}

}  // namespace

// None when there is no such profile, and when it can't be read.
std::optional<Engine::Json> StorageManager::Stored(const std::string& ending) const {
    if (!Exists(ending)) return std::nullopt;
    try {
        return Parsed(Utils::ReadFromLocal(DataKey + ending, ""));
    } catch (const Engine::Error& error) {
        DebugUtil::LogError("the stored profile is damaged: {0}", error.what());
        return std::nullopt;
    }
}

// A release with a wrong key can't read the profile, and sets it aside. The next release with the right key can't read
// what that one has written, so it first tries the profile that was set aside. A player without a readable profile
// begins with the versions 0, so that the server's copy is taken.
void StorageManager::ReadFromLocal() {
    if (TakeBack(Damaged)) return;
    const std::optional<Engine::Json> records = Stored("");
    if (!records && Exists("")) {
        if (!Exists(Damaged)) SetAside(Damaged);
        SetRemoteVersionACK(0);
        SetRemoteVersionSYN(0);
        return;
    }
    if (records) {
        Merge(*records);
    } else {
        DebugUtil::Log("No local storage data can read! ");
    }
    ReadVersions("");
    // The app may have ended while this player was logging in after another one.
    if (const auto* const player = FindStorage<StorageCommon>()) TakeBack(EndingOf(*player));
}

void StorageManager::ReadVersions(const std::string& ending) {
    constexpr const char *noLocal = "No local storage version can read! ",
                         *noRemote = "No remote storage version can read! ";
    m_LocalVersion = m_LastSavedLocalVersion =
        ReadVersion(LocalVersionKey + ending, " read local version : {0}", noLocal);
    SetRemoteVersionACK(ReadVersion(AcknowledgedKey + ending, " read remote version : {0}", noRemote),
                        ReadNumber(AcknowledgedChangeKey + ending));
    SetRemoteVersionSYN(ReadVersion(SentKey + ending, " read last upload version : {0}", noRemote),
                        ReadNumber(SentChangeKey + ending));
    if (ChangedAt() >= m_ChangedAtACK.value_or(0)) return;
    DebugUtil::LogWarning("the stored profile is older than the one that the server has acknowledged");
    SetRemoteVersionACK(0);
    SetRemoteVersionSYN(0);
}

// Loads a profile that was set aside. It stays there until it is stored again under the usual keys.
bool StorageManager::TakeBack(const std::string& ending) {
    const std::optional<Engine::Json> records = Stored(ending);
    if (!records) return false;
    Clear();
    Merge(*records);
    ReadVersions(ending);
    SaveToLocal();
    DeleteProfile(ending);
    return true;
}

// The version comes first: if the app ended before the data are stored, the old ones would be uploaded once more. In
// the other order, a change would wait for the next one.
void StorageManager::SaveToLocal() {
    StoreNumber(LocalVersionKey, m_LocalVersion);
    Utils::SaveToLocal(DataKey, Written(false));
    StoreNumber(AcknowledgedKey, m_RemoteVersionACK);
    StoreNumber(SentKey, m_RemoteVersionSYN);
    m_LastSavedLocalVersion = m_LocalVersion;
}

void StorageManager::SetRemoteVersionACK(std::uint64_t version, std::optional<std::uint64_t> changedAt) {
    m_RemoteVersionACK = version;
    m_ChangedAtACK = changedAt;
    StoreNumber(AcknowledgedKey, version);
    StoreNumber(AcknowledgedChangeKey, changedAt);
    DebugUtil::Log("[storage] changed remote_verion_ack to {0}", version);
}

void StorageManager::SetRemoteVersionSYN(std::uint64_t version, std::optional<std::uint64_t> changedAt) {
    m_RemoteVersionSYN = version;
    m_ChangedAtSYN = changedAt;
    StoreNumber(SentKey, version);
    StoreNumber(SentChangeKey, changedAt);
    DebugUtil::Log("[storage] changed remote_verion_syn to {0}", version);
}

// The app may end at any point. The profile under the usual keys says which player was logged in last, and the next
// start takes this player's profile back. The versions are cleared before the records: with the old ones, the server
// would accept an empty profile in place of the copy that it holds.
void StorageManager::BeginForAnotherPlayer(std::uint64_t playerId) {
    auto& player = GetStorage<StorageCommon>();
    SaveToLocal();
    SetAside(EndingOf(player));
    SetRemoteVersionACK(0);
    SetRemoteVersionSYN(0);
    for (const auto& record : m_Records) record->ForgetPlayer();
    m_UnknownRecords.Clear();
    SetChangedAt(0);
    m_LocalVersion = 0;
    player.PlayerId = playerId;
    SaveToLocal();
    TakeBack(EndingOf(player));
    m_PlayersBefore++;
    m_SyncLock = false;
    m_Conflict = nullptr;
    Engine::Guard::Run([callback = std::exchange(m_ConflictResolvedCallback, {})] { callback(false); });
}

}  // namespace Halvexkit
