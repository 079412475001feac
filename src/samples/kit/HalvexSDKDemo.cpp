/*
 * Starts the services, connects the buttons of the canvas and shows the login panel. A login
 * passes through OnLogin, where needed through a fetch of the profile, and ends in OnSynced, which
 * replaces the login panel with the hall. From there the buttons change the stored profile or ask
 * for ads. The profile belongs to the StorageManager, and the hall's text is written anew from it
 * after a change.
 */
#include "samples/kit/HalvexSDKDemo.h"

#include "core/debug/GuiConsole.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/data/Kinds.h"
#include "engine/files/Settings.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/runtime/events/ProfileEvents.h"
#include "kit/runtime/helpers/TextUtils.h"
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
#include "samples/kit/SDKEventsHandler.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, HalvexSDKDemo);

using namespace Halvexkit;

namespace {

template <class... A> void Say(std::string_view text, const A&... arguments) {
    Engine::Log::Tell(Engine::Format(text, arguments...));
}

StorageDemo& Profile() { return StorageManager::Instance().GetStorage<StorageDemo>(); }

}  // namespace

void HalvexSDKDemo::OnStart() {
    if (GuiConsole::Instance() == nullptr) Object().Add<GuiConsole>();
    Plexor::SDK::GetInstance().Initialize(false);
    Object().Add<SDKEventsHandler>();
    // Subscribed before the buttons work, so that no login can meet a conflict that nobody
    // answers.
    EventManager::Instance().Subscribe<ProfileConflictEvent>(Engine::Bind<&HalvexSDKDemo::OnProfileConflict>(*this));
    std::vector<std::unique_ptr<StorageBase>> records;
    // Both kinds of record must be registered here, because the hall asks for StorageCommon and
    // Profile() for StorageDemo.
    records.push_back(std::make_unique<StorageCommon>());
    records.push_back(std::make_unique<StorageDemo>());
    StorageManager::Instance().Init(std::move(records));
    ConfigManager::Instance().InitConfigs();
    AccountManager::Instance().Init();
    AdLogicManager& ads = AdLogicManager::Instance();
    // The player and the display of tips are set before Init, so the ad logic has both from its
    // start.
    ads.Player = &Plexor::AdsManager::Instance();
    ads.ShowMessageTip = Engine::BindClosure(*this, [](const std::string& tip) { Say(tip); });
    ads.Init();

    // Found before the buttons are connected, since OnClick, Show and SetText look below it and do
    // nothing without it.
    m_Canvas = Engine::FindRoot("Canvas");
    OnClick<&HalvexSDKDemo::LoginOnClick>("Login/LoginBtn");
    OnClick<&HalvexSDKDemo::DirtyStorage>("Hall/DirtyStorage");
    OnClick<&HalvexSDKDemo::PlayRVOnClick>("Hall/PlayRV");
    OnClick<&HalvexSDKDemo::PlayInterOnClick>("Hall/PlayInter");
    EnterLogin();
}

// The method is a template argument, so each button gets its own binding without a table of
// handlers. A missing button is skipped, but an object that is found must have a Button, as the
// result of Get is used unchecked.
template <auto Method> void HalvexSDKDemo::OnClick(std::string_view button) {
    Engine::SceneObject* const object = m_Canvas ? m_Canvas->Child(button) : nullptr;
    if (object != nullptr) object->Get<Engine::Button>()->Clicked.Add(Engine::Bind<Method>(*this));
}

void HalvexSDKDemo::Show(std::string_view panel, bool shown) {
    if (Engine::SceneObject* const object = m_Canvas ? m_Canvas->Child(panel) : nullptr) object->SetActive(shown);
}

// A wrong path is ignored without a message; an object at the path must have a Text.
void HalvexSDKDemo::SetText(std::string_view path, const std::string& text) {
    Engine::SceneObject* const object = m_Canvas ? m_Canvas->Child(path) : nullptr;
    if (object != nullptr) object->Get<Engine::Text>()->Content = text;
}

void HalvexSDKDemo::EnterHall() {
    Show("Hall", true);
    RefreshStorageUI();
    const std::uint64_t id = StorageManager::Instance().GetStorage<StorageCommon>().PlayerId;
    SetText("Hall/ID", Engine::Format("游戏UID: {0} / 数字ID: {1}", Utils::PlayerIdToString(id), id));
    AdLogicModel::Instance().GetRemotoConfig();
}

// Shows each value of the profile on its own line.
void HalvexSDKDemo::RefreshStorageUI() {
    const Engine::Json record = Profile().Written(false);
    std::string text;
    for (const auto& [name, value] : record.Members()) {
        text += Engine::Format("\"{0}\": {1}\n", name, value.Text());
    }
    SetText("Hall/StorageText", text);
}

// Only the presence of the key counts, not its value: the first call finds none, stores 0 and
// returns true, and later calls find the key and return false.
bool HalvexSDKDemo::IsFirstTimeCreateAccount() {
    constexpr const char* key = "IsFirstTimeCreateAccount_LoginCtrl";
    const bool isFirst = !Engine::Settings::Has(key);
    Engine::Settings::SetInt(key, 0);
    return isFirst;
}

void HalvexSDKDemo::LoginOnClick() {
    AccountManager::Instance().Login(Engine::Bind<&HalvexSDKDemo::OnLogin>(*this), {});
}

// A login that was restored from the last run hasn't synced the profile.
void HalvexSDKDemo::OnLogin(bool success) {
    // A failed login has no profile to fetch, so it goes on directly and keeps its false.
    if (!success || AccountManager::Instance().LoginResult() != nullptr) return OnSynced(success);
    // The result of the fetch is dropped: once the login has succeeded, OnSynced receives true
    // even if the fetch fails.
    StorageManager::Instance().GetOrCreateProfile(Engine::BindClosure(*this, [this](bool) { OnSynced(true); }));
}

void HalvexSDKDemo::OnSynced(bool success) {
    // Only a successful login is tracked and remembered. The heartbeat and the change to the hall
    // follow in both cases, so a failed login also leads to the hall.
    if (success) {
        SendLoginEvent();
        PlayerPropertiesManager::Instance().Init({});
        IsFirstTimeCreateAccount();  // called for its side effect: it remembers that there was a login
    }
    Network::API::APIManager::Instance().HeartBeat();
    ExitLogin();
    EnterHall();
    Say("login state : {0}", success);
}

// The login waits for this answer. Another game might ask the player which profile to keep.
void HalvexSDKDemo::OnProfileConflict(const ProfileConflictEvent& conflict) {
    StorageManager& storage = StorageManager::Instance();
    // The comparison of the two copies gives the answer at once, without a question to the player.
    storage.ResolveProfileConfict(*conflict.ServerProfile, storage.ServerCopyIsNewer(*conflict.ServerProfile));
}

void HalvexSDKDemo::SendLoginEvent() {
    const Plexor::SDK& services = Plexor::SDK::GetInstance();
    // Without a data provider the event is dropped.
    if (services.dataProvider) services.dataProvider->TrackEvent("social_login", 0, "{}");
}

void HalvexSDKDemo::DirtyStorage() {
    StorageDemo& profile = Profile();
    profile.Coin = Engine::Random::Int(10, 1000);
    profile.Gem = Engine::Random::Int(10, 1000);
    // Flipping the value guarantees a change at each click, whereas the random numbers may repeat.
    profile.Sound = !profile.Sound;
    profile.Map.Add(Engine::Random::Int(0, 100));
    // The key follows from the number of entries: with three of them, the new one is "4". This
    // gives new keys as long as entries are only added here and never removed.
    profile.Level.Set(std::to_string(profile.Level.Entries().size() + 1), true);
    RefreshStorageUI();
    Say("DirtyStorage done");
}

void HalvexSDKDemo::PlayRVOnClick() {
    // Returns without a result; OnPlayRV gets it later, together with whether the video was
    // watched.
    AdLogicManager::Instance().TryShowRewardedVideo(RewardedVideoPositionEnum::E_MoreGuest,
                                                    Engine::Bind<&HalvexSDKDemo::OnPlayRV>(*this));
}

void HalvexSDKDemo::OnPlayRV(bool watched, const std::string&) {
    Say("PlayRV result : {0}", watched);
    RefreshStorageUI();  // the profile counts how often an ad placement was used
}

void HalvexSDKDemo::PlayInterOnClick() {
    AdLogicManager& ads = AdLogicManager::Instance();
    constexpr auto place = InterstitialEnumeration::E_Background;
    if (ads.ShouldShowInterstitial(place, false)) ads.TryShowInterstitial(place);  // a refusal isn't reported anywhere
}

}  // namespace Ashvane
