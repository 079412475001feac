/*
 * Passes one call on to several adapters that share an interface. The base template keeps the list
 * of members and handles adding, disposing and printing, and each derived group walks that same
 * list with the calls of its own interface. Questions about ads stop at the first member that says
 * yes, while logs and events reach every member. The list holds plain pointers and the group
 * deletes none of them, so a member must stay alive until `DisposePlugin` has emptied the list.
 */
#pragma once

#include <algorithm>
#include <ranges>
#include <string>
#include <vector>

#include "engine/data/Json.h"
#include "kit/services/plugins/SDK.h"
#include "plugins/contracts/IAdsProvider.h"
#include "plugins/contracts/ILogProvider.h"

// Groups of adapters. A call to the group goes to its members in the order of their addition.
namespace Plexor {

struct PreloadAdsParam {
    std::string m_Placement;
    AD_Type m_Type = AD_Type::Unknown;
};
struct DataStatLogin {
    std::string userId;
};

template <class Provider> class GroupServiceProvider {
public:
    // Null and adapters that are already members are ignored, so no member gets the same event
    // twice.
    void AddService(Provider* provider) {
        if (provider != nullptr && std::ranges::count(m_AllService, provider) == 0) m_AllService.push_back(provider);
    }
    // Goes backwards, so the member added last is disposed of first. The id is handed to each
    // member and doesn't select among them.
    void DisposePlugin(const std::string& pluginId) {  // disposes of all members and removes them
        for (Provider* const provider : m_AllService | std::views::reverse) provider->DisposePlugin(pluginId);
        m_AllService.clear();
    }
    std::string ToString() const {
        std::string text = "{\n";
        for (const Provider* const provider : m_AllService) text += provider->m_PluginDefine.ToString() + "\n";
        return text + "}\n";
    }

protected:
    std::vector<Provider*> m_AllService;
};

class GroupAdsProvider : public GroupServiceProvider<IAdsProvider> {
public:
    // With members A, B and C, where A refuses and B accepts, C is never asked, so one call
    // doesn't start two ads. Members added earlier thus have priority. The placement is passed on
    // empty.
    bool PlayAds(const IAdsProvider::Unit& unit) const {  // asks members until one plays it
        return std::ranges::any_of(m_AllService, [&](IAdsProvider* provider) { return provider->PlayAds(unit, {}); });
    }
    bool IsAdsReady(const IAdsProvider::Unit& unit) const {
        return std::ranges::any_of(m_AllService, [&](IAdsProvider* provider) { return provider->IsAdsReady(unit); });
    }
    void PreloadAds(const PreloadAdsParam&) const {  // of all kinds, whatever the argument says
        for (IAdsProvider* const provider : m_AllService) provider->PreloadAds();
    }
};

class GroupLogProvider : public GroupServiceProvider<ILogProvider> {
public:
    void SendLog(const std::string& logFilePath) const {
        for (ILogProvider* const provider : m_AllService) provider->SendLog(logFilePath);
    }
    void SendErrorReport(const PARAMErrorReport& report) const {
        for (ILogProvider* const provider : m_AllService) provider->SendErrorReport(report);
    }
};

class GroupDataStatProvider : public GroupServiceProvider<IDataStatProvider> {
public:
    void TrackEvent(const std::string& eventId, std::int64_t secondsInUTC, const std::string& information) const {
        for (IDataStatProvider* const provider : m_AllService) provider->TrackEvent(eventId, secondsInUTC, information);
    }
    // A login is an ordinary event whose information is a JSON object with the single member
    // "userId".
    void TrackLogin(const DataStatLogin& login, std::int64_t secondsInUTC) const {
        const Ashvane::Engine::Json information = Ashvane::Engine::Json::Object({{"userId", login.userId}});
        TrackEvent(std::string(Constants::kEventTypeLogin), secondsInUTC, information.Text());
    }
    void TrackLaunch(std::int64_t secondsInUTC) const {
        TrackEvent(std::string(Constants::kEventTypeLaunch), secondsInUTC, "");
    }
    // The order of addition decides whose id is used when several members have one. The result is
    // empty when none has.
    std::string GetTrackeeID() const {  // the first one that isn't empty
        for (IDataStatProvider* const provider : m_AllService) {
            if (std::string id = provider->GetTrackeeID(); !id.empty()) return id;
        }
        return {};
    }
};

}  // namespace Plexor
