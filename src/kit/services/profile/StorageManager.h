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

// Keeps the player's profile, one record of each class: in the stored settings at most a second behind, on the server
// at most half a minute. Every change counts the local version up. What the server has acknowledged and what it was
// last sent tell whether another device has written there in the meantime.
class StorageManager : public Manager<StorageManager>, public IDeviceIdKeeper {
public:
    static bool Ready();  // the profile can be read; asking makes no service

    void Init(std::vector<std::unique_ptr<StorageBase>> records);  // once; reads what is stored
    bool Inited() const { return m_Inited; }

    template <class T> T* FindStorage() const {  // none before the start, and without such a record
        for (const std::unique_ptr<StorageBase>& record : m_Records) {
            if (T* const found = dynamic_cast<T*>(record.get())) return found;
        }
        return nullptr;
    }
    template <class T> T& GetStorage() const {
        if (T* const found = FindStorage<T>()) return *found;
        throw Engine::Error("the profile has no " + Engine::ReadableName(typeid(T).name()));
    }

    void SaveToLocal();  // now
    std::string ToJson() const { return Written(true); }
    void FromJson(std::string_view json);  // over what is there; throws when it is no profile, and then changes nothing
    Engine::Listener<> onRebuild;          // after each load

    // Fetches the server's view, or creates the copy there. True when the profile can be relied on.
    void GetOrCreateProfile(Engine::Listener<bool> callback);
    // Answers a ProfileConflictEvent. A copy that can't be read gives way to the one of this device.
    void ResolveProfileConfict(const Network::API::Protocol::Profile& serverProfile, bool useServer);
    // Which copy to take: the server's when it has never acknowledged one of this device, else the one saved last.
    bool ServerCopyIsNewer(const Network::API::Protocol::Profile& serverProfile) const;
    // Call when another player logs in. Clears the records except for facts about the device, and all versions.
    void BeginForAnotherPlayer();

    bool RunOnce(Engine::Listener<> callback);  // once on this device, for all callers together; true when it ran
    void ClearAll();                            // every stored setting of the app, and the profile

    std::uint64_t LocalVersion() const { return m_LocalVersion; }
    // The newest one that the server is known to hold.
    std::uint64_t RemoteVersionACK() const { return m_RemoteVersionACK; }
    std::uint64_t RemoteVersionSYN() const { return m_RemoteVersionSYN; }  // the first that was sent without an answer
    void SetLocalVersion(std::uint64_t version) { m_LocalVersion = version; }
    void SetRemoteVersionACK(std::uint64_t version);  // both are stored at once
    void SetRemoteVersionSYN(std::uint64_t version);

    bool SyncForce = false;                                  // save in the next frame
    bool SyncForceRemote = false;                            // upload as soon as that can be done
    float LocalInterval() const { return m_LocalInterval; }  // seconds, at the least between two saves, or uploads
    float RemoteInterval() const { return m_RemoteInterval; }
    void SetLocalInterval(float seconds) { m_LocalInterval = seconds > 0 ? seconds : m_LocalInterval; }
    void SetRemoteInterval(float seconds) { m_RemoteInterval = seconds > 0 ? seconds : m_RemoteInterval; }

    std::optional<std::string> DeviceId() const override;
    void SetDeviceId(const std::string& id) override;

protected:
    void OnFrame() override;

private:
    using ServerProfile = Network::API::Protocol::Profile;

    std::string Written(bool withNulls) const;
    Engine::Json Parsed(std::string_view json) const;  // throws when it is no profile
    void Merge(const Engine::Json& stored);
    void Clear();
    void ReadFromLocal();

    std::uint64_t PlayerId() const;  // 0 before the first login
    bool MayUpload() const;
    void UploadProfile();
    void OnUploaded(std::uint64_t version);
    void OnUploadFailed(Network::API::Protocol::ErrorCode code, const std::string& text,
                        const Network::API::Protocol::SUpdateProfile* reply);
    void CreateProfile(Engine::Listener<bool> callback);
    void OnServerProfileConfict(const ServerProfile& serverProfile, Engine::Listener<bool> callback);
    bool TakeServerCopy(const ServerProfile& serverProfile);
    void KeepLocalCopy(std::uint64_t serverVersion);

    void UpdateStorageCommon();

    std::vector<std::unique_ptr<StorageBase>> m_Records;
    bool m_Inited = false;
    std::uint64_t m_LocalVersion = 0, m_LastSavedLocalVersion = 0;
    std::uint64_t m_RemoteVersionACK = 0, m_RemoteVersionSYN = 0;
    float m_LocalTickTime = 0, m_RemoteTickTime = 0, m_RefreshTick = 0;       // game time since the last one
    float m_LocalInterval = 1, m_RemoteInterval = 30, m_RefreshInterval = 1;  // seconds
    bool m_SyncLock = false;                                                  // a request about the profile is out
    bool m_InConflict = false;                                                // nothing is uploaded until it ends
    Engine::Listener<bool> m_ConflictResolvedCallback;
};

}  // namespace Halvexkit
