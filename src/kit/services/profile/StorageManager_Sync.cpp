// The part of StorageManager that keeps the profile in step with the server.
#include "engine/base/Guard.h"
#include "engine/data/Faults.h"
#include "engine/data/Json.h"
#include "engine/files/Settings.h"
#include "kit/protocol/Messages.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/protocol/schema/error_code.pb.h"
#include "kit/protocol/schema/profile.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/runtime/events/ProfileEvents.h"
#include "kit/services/account/AccountManager.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageManager.h"
#include "kit/services/transport/APIManager.h"

namespace Halvexkit {

using namespace Network::API::Protocol;
using Network::API::APIManager;

namespace {

std::string Truth(bool value) { return value ? "True" : "False"; }

void Report(BiEventCommon::CommonGameEventType type, const std::vector<std::string>& texts = {}) {
    BIManager::Instance().SendCommonGameEvent(type, texts);
}

// Raises an event. The error of a listener is reported and doesn't stop the caller, for which a login may be waiting.
void Tell(const ISubject& news) {
    Engine::Guard::Run([&] { news.Trigger(); });
}

}  // namespace

bool StorageManager::MayUpload() const {
    return !m_SyncLock && m_Conflict == nullptr && m_RemoteVersionACK < m_LocalVersion &&
           APIManager::Instance().HasNetwork() && AccountManager::Instance().HasLogin();
}

void StorageManager::UploadProfile() {
    m_SyncLock = true;
    // When every earlier upload has been acknowledged, this one is the first that isn't.
    if (m_RemoteVersionACK >= m_RemoteVersionSYN) SetRemoteVersionSYN(m_LocalVersion);
    CUpdateProfile request;
    request.mutable_profile()->set_json(ToJson());
    request.mutable_profile()->set_version(m_LocalVersion);
    request.set_old_version(m_RemoteVersionACK);
    DebugUtil::Log("start upload profile : version {0}", m_LocalVersion);
    APIManager::Instance().Send<CUpdateProfile, SUpdateProfile>(
        request,
        Engine::BindClosure<const SUpdateProfile&>(*this,
                                                   [this, changes = m_PlayerChanges](const SUpdateProfile& reply) {
                                                       if (changes != m_PlayerChanges) return;
                                                       m_SyncLock = false;
                                                       OnUploaded(reply.profile().version());
                                                   }),
        Engine::BindClosure<ErrorCode, const std::string&, const SUpdateProfile*>(
            *this,
            [this, changes = m_PlayerChanges](ErrorCode code, const std::string& text, const SUpdateProfile* reply) {
                if (changes != m_PlayerChanges) return;
                m_SyncLock = false;
                OnUploadFailed(code, text, reply);
            }));
    SaveToLocal();  // the sent version must be stored before the answer arrives
}

void StorageManager::OnUploaded(std::uint64_t version) {
    DebugUtil::Log("upload profile successs, version  = {0}", version);
    if (m_RemoteVersionACK < version) SetRemoteVersionACK(version);
}

void StorageManager::OnUploadFailed(ErrorCode code, const std::string& text, const SUpdateProfile* reply) {
    DebugUtil::Log("upload profile error {0}   {1}", CodeName(code), text);
    if (code == PROFILE_NOT_EXISTS_ERROR) {
        return CreateProfile(Engine::BindClosure<bool>(
            *this, [](bool created) { DebugUtil::Log("create profile when upload not exists result: {0}", created); }));
    }
    if (code == PROFILE_VERSION_CONFLICTION_ERROR && reply != nullptr && reply->has_profile()) {
        OnServerProfileConfict(reply->profile(), {});
    }
}

void StorageManager::GetOrCreateProfile(Engine::Listener<bool> callback) {
    if (!Ready() || !AccountManager::Instance().HasLogin()) return callback(false);
    m_SyncLock = true;
    CGetProfile request;
    request.set_old_version(m_RemoteVersionACK);
    const int changes = m_PlayerChanges;
    APIManager::Instance().Send<CGetProfile, SGetProfile>(
        request,
        Engine::BindClosure<const SGetProfile&>(*this,
                                                [this, changes, callback](const SGetProfile&) {
                                                    Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_PROFILE_GET_SUCESS);
                                                    if (changes != m_PlayerChanges) return callback(false);
                                                    m_SyncLock = false;
                                                    callback(true);
                                                    EventManager::Instance().Trigger<ProfileFetchedEvent>().Trigger();
                                                }),
        Engine::BindClosure<ErrorCode, const std::string&, const SGetProfile*>(
            *this, [this, changes, callback](ErrorCode code, const std::string& text, const SGetProfile* reply) {
                Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_PROFILE_GET_FAILURE, {CodeName(code), text});
                if (changes != m_PlayerChanges) return callback(false);
                m_SyncLock = false;
                if (code == PROFILE_NOT_EXISTS_ERROR) return CreateProfile(callback);
                const bool conflict = code == PROFILE_VERSION_CONFLICTION_ERROR;
                if (!conflict || reply == nullptr || !reply->has_profile()) return callback(false);
                OnServerProfileConfict(reply->profile(), callback);
            }));
    Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_PROFILE_GET_START);
}

void StorageManager::CreateProfile(Engine::Listener<bool> callback) {
    m_SyncLock = true;
    const std::uint64_t version = m_LocalVersion;
    const int changes = m_PlayerChanges;
    SetRemoteVersionSYN(version);  // identifies the server's copy if the answer is lost
    CCreateProfile request;
    request.mutable_profile()->set_json(ToJson());
    request.mutable_profile()->set_version(version);
    APIManager::Instance().Send<CCreateProfile, SCreateProfile>(
        request,
        Engine::BindClosure<const SCreateProfile&>(
            *this,
            [this, version, changes, callback](const SCreateProfile&) {
                Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_PROFILE_CREATE_SUCCESS);
                if (changes != m_PlayerChanges) return callback(false);
                m_SyncLock = false;
                DebugUtil::Log("create profile success");
                SetRemoteVersionACK(version);
                callback(true);
                EventManager::Instance().Trigger<ProfileCreatedEvent>().Trigger();
            }),
        Engine::BindClosure<ErrorCode, const std::string&, const SCreateProfile*>(
            *this, [this, changes, callback](ErrorCode code, const std::string& text, const SCreateProfile*) {
                Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_PROFILE_CREATE_FAILURE, {CodeName(code), text});
                if (changes == m_PlayerChanges) m_SyncLock = false;
                DebugUtil::LogError("create profile failed errno = {0} errmsg = {1}", CodeName(code), text);
                callback(false);
            }));
    Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_PROFILE_CREATE_START);
    SaveToLocal();  // the version must be stored before the answer arrives
}

// The server holds another version than this device believes. Either an answer was lost, or another device wrote there.
void StorageManager::OnServerProfileConfict(const ServerProfile& serverProfile, Engine::Listener<bool> callback) {
    const std::uint64_t version = serverProfile.version();
    DebugUtil::LogWarning(
        "profile conflict: remote_version={0} remote_version_ack={1} remote_version_local={2}, local_version={3} "
        "force={4}",
        version, m_RemoteVersionACK, m_RemoteVersionSYN, m_LocalVersion, serverProfile.force());
    if (!serverProfile.force() && version == m_RemoteVersionACK) {
        SetRemoteVersionSYN(version);
        return callback(true);
    }
    if (!serverProfile.force() && version == m_RemoteVersionSYN) {
        SetRemoteVersionACK(version);
        return callback(true);
    }
    if (callback) m_ConflictResolvedCallback = callback;
    if (serverProfile.force()) return Resolve(serverProfile, true);
    m_Conflict = std::make_shared<const ServerProfile>(serverProfile);
    Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_PROFILE_CONFLICT,
           {std::to_string(version), std::to_string(m_RemoteVersionACK), std::to_string(m_RemoteVersionSYN),
            std::to_string(m_LocalVersion), Truth(serverProfile.force())});
    const ProfileConflictEvent question = EventManager::Instance().Trigger<ProfileConflictEvent>().Data(m_Conflict);
    if (question.HasHandlers()) return question.Trigger();
    const bool useServer = ServerCopyIsNewer(serverProfile);
    DebugUtil::LogWarning("nobody handles ProfileConflictEvent: the {0} copy of the profile is taken",
                          useServer ? "server's" : "device's");
    Resolve(serverProfile, useServer);
}

void StorageManager::ResolveProfileConfict(const ServerProfile& serverProfile, bool useServer) {
    const bool isOpen = m_Conflict != nullptr && m_Conflict->version() == serverProfile.version() &&
                        m_Conflict->json() == serverProfile.json();
    if (isOpen || m_PlayerChanges == 0) return Resolve(serverProfile, useServer);
    DebugUtil::LogWarning("the answer to a conflict of another player's profile is ignored");
}

void StorageManager::Resolve(const ServerProfile& serverProfile, bool useServer) {
    const bool isTaken = useServer && TakeServerCopy(serverProfile);
    if (!isTaken) KeepLocalCopy(serverProfile.version());
    SaveToLocal();
    Tell(EventManager::Instance().Trigger<ProfileResolvedEvent>().Data(isTaken));
    Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_PROFILE_CONFLICT_RESOLVED, {Truth(isTaken)});
    m_Conflict = nullptr;
    std::exchange(m_ConflictResolvedCallback, {})(true);
}

bool StorageManager::TakeServerCopy(const ServerProfile& serverProfile) {
    Engine::Json records;
    try {
        records = Parsed(serverProfile.json());  // throws before the records are cleared
    } catch (const Engine::Error& error) {
        DebugUtil::LogError("the server's profile can't be read: {0}", error.what());
        return false;
    }
    Clear();
    Merge(records);
    SetRemoteVersionACK(serverProfile.version());
    SetRemoteVersionSYN(serverProfile.version());
    m_LocalVersion = serverProfile.version();
    const auto* const common = FindStorage<StorageCommon>();
    const bool clear = common != nullptr && common->PlayerId == 0;
    Tell(EventManager::Instance().Trigger<ProfileReplacedEvent>().Data(clear));
    Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_PROFILE_REPLACED, {Truth(clear)});
    return true;
}

void StorageManager::KeepLocalCopy(std::uint64_t serverVersion) {
    SetRemoteVersionACK(serverVersion);
    SetRemoteVersionSYN(serverVersion);
    // Newer than the server's, so the next upload sends it.
    if (serverVersion >= m_LocalVersion) m_LocalVersion = serverVersion + 1;
}

bool StorageManager::ServerCopyIsNewer(const ServerProfile& serverProfile) const {
    const auto* const common = FindStorage<StorageCommon>();
    if (m_RemoteVersionACK == 0 || common == nullptr) return true;
    Engine::Faults faults{.OnlyWhere = true};
    const Engine::Json records = Engine::Json::Parse(serverProfile.json(), "server's profile", faults);
    return records["StorageCommon"]["updatedAt"].Unsigned().value_or(0) > common->UpdatedAt;
}

void StorageManager::BeginForAnotherPlayer() {
    for (const auto& record : m_Records) record->ForgetPlayer();
    m_UnknownRecords.Clear();
    m_LocalVersion = m_LastSavedLocalVersion = 0;
    SetRemoteVersionACK(0);
    SetRemoteVersionSYN(0);
    m_PlayerChanges++;
    m_SyncLock = false;
    m_Conflict = nullptr;
    // The caller stores the new login afterwards. After a crash in between, an old profile would be uploaded under it.
    SaveToLocal();
    Engine::Guard::Run([callback = std::exchange(m_ConflictResolvedCallback, {})] { callback(false); });
}

void StorageManager::ClearAll() {
    Engine::Settings::DeleteAll();
    Clear();
    ServerProfile empty;
    empty.set_json(ToJson());
    empty.set_force(true);
    OnServerProfileConfict(empty, {});
}

}  // namespace Halvexkit
