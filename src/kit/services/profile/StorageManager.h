#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/Listener.h"
#include "kit/runtime/Manager.h"
#include "kit/runtime/device/DeviceHelper.h"
#include "kit/services/profile/StorageBase.h"

namespace Halvexkit {

// Keeps the player's profile, one record of each class. It is saved in the settings within a second after a change, and
// uploaded within half a minute. Every change increases the local version. The newest version that the server has
// acknowledged, and the first one sent after it, show whether another device has written to the server meanwhile. Which
// of the two copies is kept then, `README.md` of kit/services tells in a table.
class StorageManager : public Manager<StorageManager>, public IDeviceIdKeeper {
public:
    static bool Ready();  // the profile is loaded; doesn't create the service

    // Reads the stored profile; only the first call has an effect. A missing StorageDemo is added, because the rules
    // for ads count in it.
    void Init(std::vector<std::unique_ptr<StorageBase>> records);
    bool Inited() const { return m_Inited; }

    template <class T> T* FindStorage() const {  // none before `Init`, and without such a record
        for (const std::unique_ptr<StorageBase>& record : m_Records) {
            if (T* const found = dynamic_cast<T*>(record.get())) return found;
        }
        return nullptr;
    }
    template <class T> T& GetStorage() const {
        if (T* const found = FindStorage<T>()) return *found;
        throw Engine::Error("the profile has no " + Engine::ReadableName(typeid(T).name()));
    }

    void SaveToLocal();  // saves at once
    std::string ToJson() const { return Written(true); }
    // Merges the text into the records; throws when it is no profile, and then changes nothing.
    void FromJson(std::string_view json);
    Engine::Listener<> onRebuild;  // called after each load

    // Asks the server for its version of the profile, and creates the profile there if it doesn't exist. `callback`
    // gets true once this device and the server don't conflict, and false after a failure.
    void GetOrCreateProfile(Engine::Listener<bool> callback);
    // The answer to a ProfileConflictEvent. A choice against `ServerCopyIsNewer` counts as a change by the player, so
    // that the other devices follow it. The device's copy is kept when the server's can't be read. Has no effect when
    // another player has logged in since the event.
    void ResolveProfileConfict(const Network::API::Protocol::Profile& serverProfile, bool useServer);
    // Which copy to take in a conflict: the one that the player has changed last. A device that was never in step with
    // the server takes the server's.
    bool ServerCopyIsNewer(const Network::API::Protocol::Profile& serverProfile) const;
    // Call when another player logs in, while no login is stored. The profile is stored until its player logs in again,
    // and the new player's stored profile is loaded. Without one, only facts about the device remain.
    void BeginForAnotherPlayer(std::uint64_t playerId);

    // Runs `callback` and returns true, unless a caller has done so on this device before. All callers share this one
    // time.
    bool RunOnce(Engine::Listener<> callback);
    void ClearAll();  // clears every stored setting of the app, and the profile

    std::uint64_t LocalVersion() const { return m_LocalVersion; }
    // The newest version that the server has acknowledged.
    std::uint64_t RemoteVersionACK() const { return m_RemoteVersionACK; }
    // The first version that was sent and not acknowledged.
    std::uint64_t RemoteVersionSYN() const { return m_RemoteVersionSYN; }
    void SetLocalVersion(std::uint64_t version) { m_LocalVersion = version; }
    // Both setters store the version at once, and the time of the player's last change in it: two devices may reach the
    // same version, but not at the same time. Without a time, this device doesn't count as having been in step.
    void SetRemoteVersionACK(std::uint64_t version, std::optional<std::uint64_t> changedAt = {});
    void SetRemoteVersionSYN(std::uint64_t version, std::optional<std::uint64_t> changedAt = {});
    // Called by the records. Makes this copy later than the one that it was made from, also when a clock was wrong, and
    // later than `before`.
    void NoteChangeByPlayer(std::uint64_t before = 0);

    bool SyncForce = false;        // save in the next frame
    bool SyncForceRemote = false;  // upload as soon as possible
    // The shortest time between two saves or two uploads, in seconds.
    float LocalInterval() const { return m_LocalInterval; }
    float RemoteInterval() const { return m_RemoteInterval; }
    void SetLocalInterval(float seconds) { m_LocalInterval = seconds > 0 ? seconds : m_LocalInterval; }
    void SetRemoteInterval(float seconds) { m_RemoteInterval = seconds > 0 ? seconds : m_RemoteInterval; }

    std::optional<std::string> DeviceId() const override;
    void SetDeviceId(const std::string& id) override;

protected:
    void OnFrame() override;
    void OnQuit() override;

private:
    using ServerProfile = Network::API::Protocol::Profile;

    std::string Written(bool withNulls) const;
    Engine::Json Parsed(std::string_view json) const;  // throws when it is no profile
    void Merge(const Engine::Json& stored);
    void Clear();

    void ReadFromLocal();
    std::optional<Engine::Json> Stored(const std::string& ending) const;
    void ReadVersions(const std::string& ending);
    bool TakeBack(const std::string& ending);

    bool MayUpload() const;
    void RaiseLocalVersion();
    void UploadProfile();
    void OnUploaded(std::uint64_t version, std::uint64_t changedAt);
    void Acknowledge(std::uint64_t version, std::uint64_t changedAt);
    void OnUploadFailed(Network::API::Protocol::ErrorCode code, const std::string& text,
                        const Network::API::Protocol::SUpdateProfile* reply);
    void CreateProfile(Engine::Listener<bool> callback);
    template <class... A, class F> Engine::Listener<A...> Answer(F taken, Engine::Listener<bool> tooLate = {});
    void OnServerProfileConfict(const ServerProfile& serverProfile, Engine::Listener<bool> callback);
    void Resolve(const ServerProfile& serverProfile, bool useServer);
    // Whether the copy names no player. None when it can't be read, which changes nothing.
    std::optional<bool> TakeServerCopy(const ServerProfile& serverProfile);

    std::uint64_t ChangedAt() const;  // UTC milliseconds of the player's last change; 0 before the first one
    void SetChangedAt(std::uint64_t time);

    void UpdateStorageCommon();

    std::vector<std::unique_ptr<StorageBase>> m_Records;
    UnknownMembers m_UnknownRecords;
    bool m_Inited = false;
    std::uint64_t m_LocalVersion = 0, m_LastSavedLocalVersion = 0;
    std::uint64_t m_RemoteVersionACK = 0, m_RemoteVersionSYN = 0;
    std::optional<std::uint64_t> m_ChangedAtACK, m_ChangedAtSYN;  // the player's last change in these versions
    // Game time since the last save, upload and refresh.
    float m_LocalTickTime = 0, m_RemoteTickTime = 0, m_RefreshTick = 0;
    float m_LocalInterval = 1, m_RemoteInterval = 30, m_RefreshInterval = 1;  // seconds
    bool m_SyncLock = false;  // a request about the profile is waiting for its reply
    // The server's copy while a conflict waits for its answer; nothing is uploaded meanwhile.
    std::shared_ptr<const ServerProfile> m_Conflict;
    Engine::Listener<bool> m_ConflictResolvedCallback;
    // How many players were logged in before this one since the app's start. Requests remember the number; an answer
    // that was meant for an earlier player is ignored.
    int m_PlayersBefore = 0;
};

}  // namespace Halvexkit
