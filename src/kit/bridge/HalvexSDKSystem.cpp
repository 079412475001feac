#include "kit/bridge/HalvexSDKSystem.h"

#include "core/systems/StartTrace.h"
#include "core/time/Timer.h"
#include "engine/assets/Assets.h"
#include "engine/base/Guard.h"
#include "engine/files/Settings.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/runtime/events/ProfileEvents.h"
#include "kit/runtime/settings/ConfigurationController.h"
#include "kit/services/account/AccountManager.h"
#include "kit/services/plugins/SDK.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageDemo.h"
#include "kit/services/profile/StorageManager.h"
#include "kit/services/remote/PlayerPropertiesManager.h"
#include "kit/services/transport/APIManager.h"
#include "plugins/ads/AdsManager.h"
#include "plugins/rules/AdLogicManager.h"
#include "plugins/rules/AdLogicModel.h"
#include "plugins/rules/ConfigManager.h"

namespace Ashvane {

using Halvexkit::AccountManager;
using Halvexkit::AdLogicManager;
using Halvexkit::StorageManager;

// When a part of the kit fails to start, the error is reported, and the other parts and the game start all the same.
void HalvexSDKSystem::Start() {
    SystemBase::Start();
    if (std::exchange(m_Initialized, true)) return;
    const double began = StartTrace::Now();
    using Settings = Halvexkit::ConfigurationController;
    // No settings: the kit stays off.
    if (Engine::Assets::Resource<Settings>(Settings::ConfigurationControllerPath) == nullptr) return;
    Halvexkit::EventManager::Instance().Subscribe<Halvexkit::ProfileConflictEvent>(
        Engine::Bind<&HalvexSDKSystem::OnProfileConflict>(*this));
    Engine::Guard::Run([] { Plexor::SDK::GetInstance().Initialize(false); });
    Engine::Guard::Run([] {
        std::vector<std::unique_ptr<Halvexkit::StorageBase>> records;
        records.push_back(std::make_unique<Halvexkit::StorageCommon>());
        records.push_back(std::make_unique<Halvexkit::StorageDemo>());
        StorageManager::Instance().Init(std::move(records));
    });
    Engine::Guard::Run([] { Halvexkit::ConfigManager::Instance().InitConfigs(); });
    Engine::Guard::Run([] { AccountManager::Instance().Init(); });
    Engine::Guard::Run([this] { StartAds(); });
    StartTrace::Tell("The client kit", began);
}

void HalvexSDKSystem::StartAds() {
    AdLogicManager& ads = AdLogicManager::Instance();
    ads.Player = &Plexor::AdsManager::Instance();
    ads.ShowMessageTip = Engine::BindClosure(*this, [this](const std::string& text) { OnTip(text); });
    ads.Init();
}

// The player isn't asked which of two profiles to keep: the newer one is taken.
void HalvexSDKSystem::OnProfileConflict(const Halvexkit::ProfileConflictEvent& conflict) {
    StorageManager& storage = StorageManager::Instance();
    storage.ResolveProfileConfict(*conflict.ServerProfile, storage.ServerCopyIsNewer(*conflict.ServerProfile));
}

void HalvexSDKSystem::Login() {
    constexpr float longestWait = 5;  // seconds
    m_LoginEnded = m_HasBegun = false;
    Timer::DelayAction(longestWait, Engine::Bind<&HalvexSDKSystem::Begin>(*this));
    try {
        AccountManager::Instance().Login(Engine::Bind<&HalvexSDKSystem::OnLogin>(*this),
                                         Engine::BindClosure(*this, [this] { OnLogin(false); }));
    } catch (...) {
        Engine::Guard::Report(std::current_exception());
        OnLogin(false);
    }
}

// A login that was restored from the last run hasn't synced the profile.
void HalvexSDKSystem::OnLogin(bool success) {
    if (!success || AccountManager::Instance().LoginResult() != nullptr) return OnSynced(success);
    StorageManager::Instance().GetOrCreateProfile(Engine::BindClosure(*this, [this](bool) { OnSynced(true); }));
}

void HalvexSDKSystem::OnSynced(bool success) {
    if (std::exchange(m_LoginEnded, true)) return;
    Engine::Guard::Run([&] {
        if (success) {
            SendLoginEvent();
            Halvexkit::PlayerPropertiesManager::Instance().Init({});
            IsFirstTimeCreateAccount();  // the call stores that there was a login
        }
        Halvexkit::Network::API::APIManager::Instance().HeartBeat();
        Halvexkit::AdLogicModel::Instance().GetRemotoConfig();
    });
    Begin();
}

void HalvexSDKSystem::Begin() {
    if (!std::exchange(m_HasBegun, true)) EnterGame();
}

bool HalvexSDKSystem::IsFirstTimeCreateAccount() {
    constexpr const char* key = "IsFirstTimeCreateAccount_LoginCtrl";
    if (Engine::Settings::Has(key)) return false;
    Engine::Settings::SetInt(key, 0);
    return true;
}

void HalvexSDKSystem::SendLoginEvent() {
    const Plexor::SDK& services = Plexor::SDK::GetInstance();
    if (services.dataProvider) services.dataProvider->TrackEvent("social_login", 0, "{}");
}

void HalvexSDKSystem::PlayerRewardVideo(RewardedVideoPositionEnum position, Engine::Listener<bool> callback) {
    AdLogicManager::Instance().TryShowRewardedVideo(
        position, Engine::BindClosure(callback.Receiver(),
                                      [callback](bool isWatched, const std::string&) { callback(isWatched); }));
}

}  // namespace Ashvane
