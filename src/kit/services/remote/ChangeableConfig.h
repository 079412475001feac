#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/base/Listener.h"
#include "engine/base/Tracked.h"
#include "engine/device/AnalyticsSuite.h"
#include "kit/services/Fwd.h"

namespace Halvexkit {

// Values that can be changed from afar, each with a built-in one, and the group of tests that the player belongs to.
class ChangeableConfig : public Engine::Tracked {
public:
    static constexpr const char* RemoteConfigPredictKey = "purchase_probability_most_likely";
    static constexpr const char* RemoteConfigPredictKeyForMarketing = "marketing_purchase_probability_most_likely";

    static ChangeableConfig& Instance();

    // Registers a built-in value and gives the one in force. Nothing for an empty key or value.
    std::optional<std::string> AddChangeableConfig(const std::string& key, const std::string& value);
    std::optional<std::string> GetRemoteStringValue(const std::string& key) const;
    static bool EnableDefaultConfig() { return true; }  // built-in values stand in for remote ones
    // Ends when the fetched values are in force, or the fetch has failed. None when the service isn't ready.
    std::optional<Engine::Pending<>> FetchDataAsync(bool fetchImmediately);
    bool HasNewRemoteData() const { return m_HasNewRemoteData; }

    std::string GetGroups() const;  // empty: none
    const std::string& GetServerAdjustedGroup() const { return m_GroupId; }
    bool IsTargetPlayer() const;                  // he is in a group
    void SetGroupId(const std::string& groupId);  // empty: he leaves it

private:
    using Fetch = Engine::AnalyticsSuite::Fetch;

    void FetchComplete(const Engine::Pending<Fetch>& ended);
    void OnFetchSuccess();
    void ConfirmGroup();
    void SetDataTrakerGroupId(const std::string& groupId);

    std::string m_GroupId;
    bool m_IsTarget = false;  // a group was set in this run
    std::map<std::string, std::string, std::less<>> m_Defaults;
    bool m_HasNewRemoteData = false;
};

}  // namespace Halvexkit
