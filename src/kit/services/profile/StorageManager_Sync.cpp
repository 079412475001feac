// The part of StorageManager that keeps the profile in step with the server.
#include <algorithm>

#include "engine/base/Guard.h"
#include "engine/base/Random.h"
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

// Times far in the future are damaged. Versions follow them, and would soon overflow.
std::uint64_t SoundTime(std::uint64_t time) {
    constexpr std::uint64_t year3000 = 32'503'680'000'000;
    return time < year3000 ? time : 0;
}

// UTC milliseconds of the player's last change in a copy; 0 when it doesn't say so.
std::uint64_t ChangedAtIn(const Profile& copy) {
    Engine::Faults faults{.OnlyWhere = true};
    const Engine::Json records = Engine::Json::Parse(copy.json(), "server's profile", faults);
    return SoundTime(records["StorageCommon"]["updatedAt"].Unsigned().value_or(0));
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

// Wraps the answer to a request about the profile. `tooLate` gets false when another player has logged in meanwhile.
template <class... A, class F> Engine::Listener<A...> StorageManager::Answer(F taken, Engine::Listener<bool> tooLate) {
    return Engine::BindClosure(*this, [this, taken, tooLate, player = m_PlayersBefore](A... answer) {
        if (player != m_PlayersBefore) return tooLate(false);
        m_SyncLock = false;
        taken(answer...);
    });
}

// Sets the version of the copy that is sent. Two devices with different copies must not reach the same one, or both
// would seem to be in step. So it is never below the time of the player's last change: the server may have been set
// back to older data. The random part keeps devices apart that have each made one change to the same copy. The first
// upload that isn't acknowledged keeps its version when it is sent again, so that the server's copy is recognised.
void StorageManager::RaiseLocalVersion() {
    constexpr int randomPart = 1000;
    if (m_LocalVersion == m_RemoteVersionSYN) return;
    m_LocalVersion = std::max(m_LocalVersion, ChangedAt()) + std::uint64_t(Engine::Random::Int(0, randomPart));
}

void StorageManager::UploadProfile() {
    m_SyncLock = true;
    const std::uint64_t changedAt = ChangedAt();
    RaiseLocalVersion();
    SaveToLocal();  // first, so that after a crash the stored profile isn't older than the server's
    // When every earlier upload has been acknowledged, this one is the first that isn't.
    if (m_RemoteVersionACK >= m_RemoteVersionSYN) SetRemoteVersionSYN(m_LocalVersion, changedAt);
    CUpdateProfile request;
    request.mutable_profile()->set_json(ToJson());
    request.mutable_profile()->set_version(m_LocalVersion);
    request.set_old_version(m_RemoteVersionACK);
    DebugUtil::Log("start upload profile : version {0}", m_LocalVersion);
    APIManager::Instance().Send<CUpdateProfile, SUpdateProfile>(
        request, Answer<const SUpdateProfile&>([this, changedAt](const SUpdateProfile& reply) {
            OnUploaded(reply.profile().version(), changedAt);
        }),
        Answer<ErrorCode, const std::string&, const SUpdateProfile*>(
            [this](ErrorCode code, const std::string& text, const SUpdateProfile* reply) {
                OnUploadFailed(code, text, reply);
            }));
}

void StorageManager::OnUploaded(std::uint64_t version, std::uint64_t changedAt) {
    DebugUtil::Log("upload profile successs, version  = {0}", version);
    if (m_RemoteVersionACK < version) Acknowledge(version, changedAt);
}

// After `ClearAll`, an earlier upload may still be answered. With its version, which is above the local one, nothing
// would be uploaded any more.
void StorageManager::Acknowledge(std::uint64_t version, std::uint64_t changedAt) {
    if (version <= m_LocalVersion) SetRemoteVersionACK(version, changedAt);
}

void StorageManager::OnUploadFailed(ErrorCode code, const std::string& text, const SUpdateProfile* reply) {
    DebugUtil::Log("upload profile error {0}   {1}", CodeName(code), text);
    if (code == PROFILE_NOT_EXISTS_ERROR) {
        return CreateProfile(Engine::BindClosure(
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
    APIManager::Instance().Send<CGetProfile, SGetProfile>(
        request,
        Answer<const SGetProfile&>(
            [callback](const SGetProfile&) {
                Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_PROFILE_GET_SUCESS);
                callback(true);
                EventManager::Instance().Trigger<ProfileFetchedEvent>().Trigger();
            },
            callback),
        Answer<ErrorCode, const std::string&, const SGetProfile*>(
            [this, callback](ErrorCode code, const std::string& text, const SGetProfile* reply) {
                Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_PROFILE_GET_FAILURE, {CodeName(code), text});
                if (code == PROFILE_NOT_EXISTS_ERROR) return CreateProfile(callback);
                const bool conflict = code == PROFILE_VERSION_CONFLICTION_ERROR;
                if (!conflict || reply == nullptr || !reply->has_profile()) return callback(false);
                OnServerProfileConfict(reply->profile(), callback);
            },
            callback));
    Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_PROFILE_GET_START);
}

void StorageManager::CreateProfile(Engine::Listener<bool> callback) {
    m_SyncLock = true;
    RaiseLocalVersion();
    const std::uint64_t version = m_LocalVersion, changedAt = ChangedAt();
    SaveToLocal();
    SetRemoteVersionSYN(version, changedAt);  // identifies the server's copy if the answer is lost
    CCreateProfile request;
    request.mutable_profile()->set_json(ToJson());
    request.mutable_profile()->set_version(version);
    APIManager::Instance().Send<CCreateProfile, SCreateProfile>(
        request,
        Answer<const SCreateProfile&>(
            [this, version, changedAt, callback](const SCreateProfile&) {
                Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_PROFILE_CREATE_SUCCESS);
                DebugUtil::Log("create profile success");
                Acknowledge(version, changedAt);
                callback(true);
                EventManager::Instance().Trigger<ProfileCreatedEvent>().Trigger();
            },
            callback),
        Answer<ErrorCode, const std::string&, const SCreateProfile*>(
            [callback](ErrorCode code, const std::string& text, const SCreateProfile*) {
                Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_PROFILE_CREATE_FAILURE, {CodeName(code), text});
                DebugUtil::LogError("create profile failed errno = {0} errmsg = {1}", CodeName(code), text);
                callback(false);
            },
            callback));
    Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_PROFILE_CREATE_START);
}

// The server holds another version than this device believes. Either an answer was lost, or another device wrote there.
void StorageManager::OnServerProfileConfict(const ServerProfile& serverProfile, Engine::Listener<bool> callback) {
    const std::uint64_t version = serverProfile.version();
    DebugUtil::LogWarning(
        "profile conflict: remote_version={0} remote_version_ack={1} remote_version_local={2}, local_version={3} "
        "force={4}",
        version, m_RemoteVersionACK, m_RemoteVersionSYN, m_LocalVersion, serverProfile.force());
    if (!serverProfile.force() && version == m_RemoteVersionACK) {
        SetRemoteVersionSYN(version, m_ChangedAtACK);
        return callback(true);
    }
    const bool isLostUpload =
        version == m_RemoteVersionSYN && (!m_ChangedAtSYN || m_ChangedAtSYN == ChangedAtIn(serverProfile));
    if (!serverProfile.force() && isLostUpload) {
        SetRemoteVersionACK(version, m_ChangedAtSYN);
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
    if (isOpen || m_PlayersBefore == 0) return Resolve(serverProfile, useServer);
    DebugUtil::LogWarning("the answer to a conflict of another player's profile is ignored");
}

// The server accepts an upload when it names the version that the server holds. So this version is stored after the
// profile: if the app ended in between, an older profile would replace the server's.
void StorageManager::Resolve(const ServerProfile& serverProfile, bool useServer) {
    const std::uint64_t version = serverProfile.version(), here = ChangedAt(), there = ChangedAtIn(serverProfile);
    const bool isChoice = serverProfile.force() || useServer != ServerCopyIsNewer(serverProfile);
    const std::optional<bool> isClear = useServer ? TakeServerCopy(serverProfile) : std::nullopt;
    const bool isTaken = isClear.has_value();
    if (!isTaken) m_LocalVersion = std::max(m_LocalVersion, version + 1);  // so the next upload sends it
    if (isChoice) NoteChangeByPlayer(std::max(here, there));
    SaveToLocal();
    SetRemoteVersionACK(version, there);
    SetRemoteVersionSYN(version, there);
    if (isClear) {
        Tell(EventManager::Instance().Trigger<ProfileReplacedEvent>().Data(*isClear));
        Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_PROFILE_REPLACED, {Truth(*isClear)});
    }
    Tell(EventManager::Instance().Trigger<ProfileResolvedEvent>().Data(isTaken));
    Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_PROFILE_CONFLICT_RESOLVED, {Truth(isTaken)});
    m_Conflict = nullptr;
    std::exchange(m_ConflictResolvedCallback, {})(true);
}

// Support may have copied the profile from another player. Who is logged in, and on which device, stays as it is:
// otherwise the next login would be another player's, and messages would go to another device.
std::optional<bool> StorageManager::TakeServerCopy(const ServerProfile& serverProfile) {
    Engine::Json records;
    try {
        records = Parsed(serverProfile.json());  // throws before the records are cleared
    } catch (const Engine::Error& error) {
        DebugUtil::LogError("the server's profile can't be read: {0}", error.what());
        return std::nullopt;
    }
    auto* const common = FindStorage<StorageCommon>();
    const std::uint64_t player = common != nullptr ? common->PlayerId.Get() : 0;
    const Engine::Json device = common != nullptr ? common->DeviceFacts() : Engine::Json();
    Clear();
    Merge(records);
    m_LocalVersion = serverProfile.version();
    bool isClear = false;
    if (common != nullptr) {
        isClear = common->PlayerId == 0;
        if (player != 0) common->PlayerId.Load(player);
        // The server gets them with the next upload. The copy of `ClearAll`, with version 0, doesn't come from there.
        if (common->DeviceFacts() != device && serverProfile.version() > 0) ++m_LocalVersion;
        Engine::Faults none;
        common->Merge(device, none);
        SetChangedAt(ChangedAtIn(serverProfile));
    }
    return isClear;
}

std::uint64_t StorageManager::ChangedAt() const {
    const auto* const common = FindStorage<StorageCommon>();
    return common != nullptr ? SoundTime(common->UpdatedAt) : 0;
}

void StorageManager::SetChangedAt(std::uint64_t time) {
    if (auto* const common = FindStorage<StorageCommon>()) common->UpdatedAt.Load(time);
}

void StorageManager::NoteChangeByPlayer(std::uint64_t before) {
    SetChangedAt(std::max({DeviceHelper::CurrentTimeMillis(), ChangedAt() + 1, before + 1}));
}

bool StorageManager::ServerCopyIsNewer(const ServerProfile& serverProfile) const {
    const std::uint64_t there = ChangedAtIn(serverProfile), here = ChangedAt();
    if (there == 0 || here == 0) return here == 0;
    return !m_ChangedAtACK || there >= here;
}

void StorageManager::ClearAll() {
    Engine::Settings::DeleteAll();
    ServerProfile empty;
    empty.set_json("{}");
    empty.set_force(true);
    OnServerProfileConfict(empty, {});
}

}  // namespace Halvexkit
