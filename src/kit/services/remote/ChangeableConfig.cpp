#include "kit/services/remote/ChangeableConfig.h"

#include "engine/codec/Secrets.h"
#include "engine/files/Settings.h"
#include "kit/protocol/schema/account.pb.h"
#include "kit/protocol/schema/error_code.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/schedule/DelayActionManager.h"
#include "kit/services/plugins/SDK.h"
#include "kit/services/remote/FirebaseState.h"
#include "kit/services/transport/APIManager.h"

namespace Halvexkit {

using namespace Network::API::Protocol;

namespace {

constexpr const char* GroupKey = "group";

std::string RemoteText(const std::string& key) {
    Engine::AnalyticsSuite* const values = FirebaseState::Suite();
    return values != nullptr ? values->Text(key) : std::string();
}

}  // namespace

ChangeableConfig& ChangeableConfig::Instance() { return Engine::PerWorld<ChangeableConfig>(); }

std::optional<std::string> ChangeableConfig::AddChangeableConfig(const std::string& key, const std::string& value) {
    if (key.empty() || value.empty()) return std::nullopt;
    m_Defaults[key] = value;
    return GetRemoteStringValue(key);
}

std::optional<std::string> ChangeableConfig::GetRemoteStringValue(const std::string& key) const {
    if (key.empty()) {
        DebugUtil::LogWarning("ChangeableConfig: key must not be null or empty");
        return std::nullopt;
    }
    if (std::string remote = RemoteText(key); !remote.empty()) return remote;
    const auto builtIn = m_Defaults.find(key);
    return builtIn != m_Defaults.end() ? std::optional(builtIn->second) : std::nullopt;
}

// The group of the last run comes last: a login that was restored brings none.
std::string ChangeableConfig::GetGroups() const {
    if (!m_GroupId.empty()) return m_GroupId;
    std::string remote = RemoteText(GroupKey);
    return remote.empty() ? Engine::Settings::Text(GroupKey) : remote;
}

std::optional<Engine::Pending<>> ChangeableConfig::FetchDataAsync(bool fetchImmediately) {
    Engine::AnalyticsSuite* const values = FirebaseState::Suite();
    if (values == nullptr) {
        DebugUtil::Log("no remote values are fetched: the analytics suite hasn't started");
        return std::nullopt;
    }
    DebugUtil::Log("fetching remote values");
    constexpr float cacheSeconds = 12 * 3600;
    const Engine::Promise<> completed;
    values->FetchValues(fetchImmediately || DebugUtil::LogEnable ? 0 : cacheSeconds)
        .Then(Engine::BindClosure(*this, [this, completed](const Engine::Pending<Fetch>& ended) {
            FetchComplete(ended);
            completed.SetNow({});
        }));
    return completed.Result();
}

void ChangeableConfig::FetchComplete(const Engine::Pending<Fetch>& ended) {
    const Fetch fetch = ended.Failed() ? Fetch{Fetch::Outcome::Failure, Fetch::Reason::Error, ""} : ended.Value();
    switch (fetch.Last) {
        case Fetch::Outcome::Success:
            Engine::AnalyticsSuite::Current().ActivateValues();
            m_HasNewRemoteData = true;
            OnFetchSuccess();
            return DebugUtil::Log("Remote data loaded and ready (last fetch time {0}).", fetch.Time);
        case Fetch::Outcome::Pending:
            return DebugUtil::Log("Latest Fetch call still pending.");
        case Fetch::Outcome::Failure:
            break;
    }
    switch (fetch.Why) {
        case Fetch::Reason::Throttled:
            return DebugUtil::Log("Fetch throttled until " + fetch.Time);
        case Fetch::Reason::Error:
            return DebugUtil::Log("Fetch failed for unknown reason");
        case Fetch::Reason::Invalid:
            return DebugUtil::Log("Fetch failed for other reason : Invalid");
    }
}

void ChangeableConfig::OnFetchSuccess() {
    if (m_GroupId.empty()) m_GroupId = RemoteText(GroupKey);
    Engine::AnalyticsSuite* const values = FirebaseState::Suite();
    if (values != nullptr && values->Flag(RemoteConfigPredictKeyForMarketing)) values->LogEvent("prediction_payer");
    if (GetGroups().empty()) return;
    DelayActionManager::Instance().DebounceInMainThread(Engine::Codec::NewGuid(), 1,
                                                        Engine::Bind<&ChangeableConfig::ConfirmGroup>(*this));
}

void ChangeableConfig::ConfirmGroup() {  // the server may assign another group
    CGetTestGroups request;
    request.set_group_id(GetGroups());
    Network::API::APIManager::Instance().Send<CGetTestGroups, SGetTestGroups>(
        request,
        Engine::BindClosure(*this,
                            [this](const SGetTestGroups& reply) {
                                if (reply.group_ids_size() > 0) SetGroupId(reply.group_ids(0));
                            }),
        Engine::BindClosure(
            *this, [](ErrorCode, const std::string& text, const SGetTestGroups*) { DebugUtil::LogError(text); }));
}

void ChangeableConfig::SetGroupId(const std::string& groupId) {
    m_GroupId = groupId;
    m_IsTarget = !groupId.empty();
    if (Engine::Settings::Text(GroupKey) != groupId) {
        groupId.empty() ? Engine::Settings::Delete(GroupKey) : Engine::Settings::SetText(GroupKey, groupId);
        Engine::Settings::Flush();
    }
    SetDataTrakerGroupId(groupId);
}

void ChangeableConfig::SetDataTrakerGroupId(const std::string& groupId) {
    Plexor::IAttributionProvider* const attribution = Plexor::SDK::GetInstance().adjustPlugin.Get();
    if (groupId.empty() || attribution == nullptr) return;
    attribution->SetPartnerParameter("abtests", groupId);
    DebugUtil::Log("the attribution service knows the group {0}", groupId);
}

bool ChangeableConfig::IsTargetPlayer() const { return m_IsTarget || !Engine::Settings::Text(GroupKey).empty(); }

}  // namespace Halvexkit
