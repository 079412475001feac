#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/base/Listener.h"
#include "engine/base/Tracked.h"
#include "engine/device/AnalyticsSuite.h"
#include "kit/services/Fwd.h"

namespace Halvexkit {

// Remote configuration by the analytics suite: its values, built-in defaults for them, and the player's test group.
class ChangeableConfig : public Engine::Tracked {
public:
    static constexpr const char* RemoteConfigPredictKey = "purchase_probability_most_likely";
    static constexpr const char* RemoteConfigPredictKeyForMarketing = "marketing_purchase_probability_most_likely";

    static ChangeableConfig& Instance();

    // Registers a default and returns the value in force. Nothing for an empty key or value.
    std::optional<std::string> AddChangeableConfig(const std::string& key, const std::string& value);
    std::optional<std::string> GetRemoteStringValue(const std::string& key) const;
    static bool EnableDefaultConfig() { return true; }  // defaults are used where no remote value exists
    // Completes when the fetched values are in force, or the fetch has failed. None before the analytics suite is
    // ready.
    std::optional<Engine::Pending<>> FetchDataAsync(bool fetchImmediately);
    // Whether a fetch has succeeded since the caller last set this to false.
    bool HasNewRemoteData() const { return m_HasNewRemoteData; }
    void SetHasNewRemoteData(bool isNew) { m_HasNewRemoteData = isNew; }

    std::string GetGroups() const;  // empty without a group
    const std::string& GetServerAdjustedGroup() const { return m_GroupId; }
    bool IsTargetPlayer() const;                  // the player is in a test group
    void SetGroupId(const std::string& groupId);  // an empty id removes the player from the group

private:
    using Fetch = Engine::AnalyticsSuite::Fetch;

    void FetchComplete(const Engine::Pending<Fetch>& ended);
    void OnFetchSuccess();
    void ConfirmGroup();
    void SetDataTrakerGroupId(const std::string& groupId);

    std::string m_GroupId;    // of this run
    bool m_IsTarget = false;  // a group was set in this run
    std::map<std::string, std::string, std::less<>> m_Defaults;
    bool m_HasNewRemoteData = false;
};

}  // namespace Halvexkit
