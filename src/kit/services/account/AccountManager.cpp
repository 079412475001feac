#include "kit/services/account/AccountManager.h"

#include <algorithm>
#include <utility>

#include "engine/base/Guard.h"
#include "engine/base/WholeNumber.h"
#include "engine/data/Enums.h"
#include "engine/files/Settings.h"
#include "engine/loop/Time.h"
#include "kit/protocol/schema/account.pb.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/protocol/schema/error_code.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/ciphers/Sha1.h"
#include "kit/runtime/device/DeviceHelper.h"
#include "kit/runtime/device/HalvexNativeBridge.h"
#include "kit/runtime/device/SystemInfomation.h"
#include "kit/runtime/events/AccountEvents.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/runtime/helpers/StorageUtils.h"
#include "kit/runtime/settings/ConfigurationController.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/plugins/SDK.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageManager.h"
#include "kit/services/remote/ChangeableConfig.h"
#include "kit/services/remote/PlayerPropertiesManager.h"
#include "kit/services/transport/APIManager.h"

DESCRIBE_ENUM(Halvexkit::LoginStatus, LOGOUT, LOGIN_LOCKING, LOGIN, TOKEN_EXPIRED);

namespace Halvexkit {

using namespace Network::API::Protocol;
using Network::API::APIManager;

namespace {

constexpr const char* TokenKey = "token";
constexpr const char* RefreshTokenKey = "refreshToken";
constexpr const char* TokenExpireKey = "tokenExpire";

constexpr float LongestRenewalAge = 60;  // seconds

void Store(const char* key, const std::string& text) {  // encrypted, except for an empty text
    text.empty() ? Engine::Settings::SetText(key, "") : Utils::SaveToLocal(key, text);
}
std::string Stored(const char* key) {
    return Engine::Settings::Text(key).empty() ? std::string() : Utils::ReadFromLocal(key, "");
}

// A token that was stored under another key decrypts to nonsense, which no request header can carry. It counts as none,
// so the player logs in anew.
std::string StoredToken(const char* key) {
    std::string token = Stored(key);
    const bool isText = std::ranges::all_of(token, [](char c) { return c > ' ' && c <= '~'; });
    return isText ? std::move(token) : std::string();
}

void Report(BiEventCommon::CommonGameEventType type, const std::vector<std::string>& texts = {}) {
    BIManager::Instance().SendCommonGameEvent(type, texts);
}

}  // namespace

void AccountManager::InitImmediately() {
    BIManager::Instance();  // sends what the last run has left, and counts the session, also when nothing is reported
    m_Token = StoredToken(TokenKey);
    if (Engine::Settings::Has(RefreshTokenKey)) {
        m_RefreshToken = StoredToken(RefreshTokenKey);
        const bool isDamaged = m_RefreshToken->empty() && !Engine::Settings::Text(RefreshTokenKey).empty();
        if (isDamaged) return Clear();  // the token couldn't be renewed later, so a new login is made now
    }
    if (Engine::Settings::Has(TokenExpireKey)) {
        // An unreadable time counts as expired.
        m_TokenExpire = Engine::WholeNumber<std::uint64_t>(Stored(TokenExpireKey)).value_or(0);
    }
    if (!m_Token.empty() && DeviceHelper::CurrentTimeMillis() < m_TokenExpire) {
        DebugUtil::Log("the login token is alive");
        m_LoginStatus = LoginStatus::LOGIN;
    } else if (m_RefreshToken && !m_RefreshToken->empty()) {
        DebugUtil::Log("the login is being refreshed");
        m_LoginStatus = LoginStatus::TOKEN_EXPIRED;
    }
}

void AccountManager::Login(Engine::Listener<bool> callback, Engine::Listener<> cancelCallback) {
    m_LoginCalled = true;
    DebugUtil::Log("account login loginStatus : {0}", Engine::EnumName(m_LoginStatus));
    if (HasLogin()) {
        APIManager::Instance().InitWebsocket();  // a login that was restored from the last run has no connection yet
        return ReauthWanted() ? Reauth(std::move(callback)) : callback(true);
    }
    // Without the login service the device id logs in.
    if (HasBindFacebook() && Plexor::SDK::GetInstance().loginService) {
        GetFacebookToken(Engine::BindClosure(*this,
                                             [this, callback](const std::string& token) {
                                                 token.empty() ? callback(false) : LoginWithFacebook(token, callback);
                                             }),
                         std::move(cancelCallback));
    } else if (HasBindApple()) {
        GetAppleToken(Engine::BindClosure(*this,
                                          [this, callback](const std::string& token, const std::string& code) {
                                              token.empty() || code.empty() ? callback(false)
                                                                            : LoginWithApple(token, code, callback);
                                          }),
                      std::move(cancelCallback));
    } else {
        LoginWithDeviceId(DeviceHelper::GetDeviceId(), std::move(callback));
    }
}

void AccountManager::LoginWithDeviceId(const std::string& deviceId, Engine::Listener<bool> callback) {
    CLogin login;
    login.set_checksum(Sha1::HashEx(deviceId + ConfigurationController::Instance().APIServerSecret()));
    login.set_old_device_id(HalvexNativeBridge::getDeivceId());
    Login(login, std::move(callback));
}

void AccountManager::LoginWithEmailAndPassword(const std::string& email, const std::string& password,
                                               Engine::Listener<bool> callback) {
    CLogin login;
    login.set_email(email);
    login.set_password(password);
    Login(login, std::move(callback));
}

void AccountManager::Relogin(const std::string& refreshToken, Engine::Listener<bool> callback) {
    CLogin login;
    login.set_refresh_token(refreshToken);
    Login(login, std::move(callback));
}

void AccountManager::Login(const CLogin& cLogin, Engine::Listener<bool> callback) {
    if (m_LoginStatus == LoginStatus::LOGIN_LOCKING) {
        DebugUtil::Log("LOGIN_LOCKING");
        return callback(false);
    }
    CLogin login = cLogin;
    if (const StorageCommon* const player = PlayerRecord()) {
        login.set_adjust_id(player->AdjustId.Get());
        login.set_invite_code(player->InviteCode.Get());
        login.set_idfa(player->Idfa.Get());
        login.set_idfv(player->Idfv.Get());
        login.set_gps_adid(player->Gaid.Get());
        login.set_firebase_instance_id(player->FirebaseInstanceId.Get());
    }
    login.set_group_id(ChangeableConfig::Instance().GetGroups());
    login.set_device_id(DeviceHelper::GetDeviceId());
    login.set_platform(DeviceHelper::GetPlatform());
    Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_LOGIN_START);
    APIManager::Instance().Send<CLogin, SLogin>(
        login, Engine::BindClosure(*this, [this, callback](const SLogin& reply) { FinishLogin(reply, callback); }),
        Engine::BindClosure(*this, [this, callback](ErrorCode code, const std::string& text, const SLogin*) {
            FailLogin(code, text, callback);
        }));
    m_LoginStatus = LoginStatus::LOGIN_LOCKING;  // set last: when sending throws, the status stays as it was
}

const SLogin* AccountManager::LoginResult() const { return static_cast<const SLogin*>(m_LoginResult.get()); }

void AccountManager::FailLogin(ErrorCode code, const std::string& text, const Engine::Listener<bool>& callback) {
    Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_LOGIN_FAILURE, {CodeName(code), text});
    m_LoginStatus = LoginStatus::LOGOUT;
    DebugUtil::LogError("login failed errno = {0} errmsg = {1}", CodeName(code), text);
    callback(false);
}

void AccountManager::FinishLogin(const SLogin& sLogin, Engine::Listener<bool> callback) {
    if (sLogin.token().empty()) return FailLogin(UNKNOWN_ERROR, "the reply has no token", callback);
    Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_LOGIN_SUCCESS);
    try {
        OnLoginSuccess(sLogin);
    } catch (...) {  // a listener of the login failed; the player's game still has to start
        BIManager::Instance().SendException(std::current_exception(), 0, "CLogin");
    }
    StorageManager::Instance().GetOrCreateProfile(std::move(callback));
}

void AccountManager::OnLoginSuccess(const SLogin& sLogin) {
    m_Token = sLogin.token();
    m_RefreshToken = sLogin.refresh_token();
    m_TokenExpire = DeviceHelper::CurrentTimeMillis() + sLogin.expire();
    m_LoginStatus = LoginStatus::LOGIN;
    m_LoginAge = 0;
    m_LoginResult = Clone(sLogin);
    UpdateStorageAfterLogin(sLogin);
    Engine::Guard::Run([this] { StoreLogin(); });  // without storage the login lasts for this run
    EventManager::Instance().Trigger<LoginEvent>().Trigger();
    APIManager::Instance().HeartBeat();
    APIManager::Instance().CloseWebsocket();
    ChangeableConfig::Instance().SetGroupId(sLogin.group_id());
}

void AccountManager::StoreLogin() const {
    if (StorageManager::Ready()) StorageManager::Instance().SaveToLocal();  // first, since it says whose login this is
    Store(TokenKey, m_Token);
    Store(RefreshTokenKey, *m_RefreshToken);
    Store(TokenExpireKey, std::to_string(m_TokenExpire));
}

// The one place where a player is forgotten because another one logs in on this device. What the kit knows of a player
// belongs in the profile, which changes here. What is kept elsewhere is forgotten here, or by a handler of the event.
// Requests remember their player: see `ServerCall`.
void AccountManager::BeginForAnotherPlayer(std::uint64_t playerId) {
    EraseStoredLogin();  // after a crash, the new player's profile would be uploaded under the old login
    StorageManager::Instance().BeginForAnotherPlayer(playerId);
    PlayerPropertiesManager::Instance().ForgetPlayer();
    Engine::Guard::Run([] { EventManager::Instance().Trigger<AnotherPlayerEvent>().Trigger(); });
}

void AccountManager::UpdateStorageAfterLogin(const SLogin& sLogin) {
    StorageCommon* const player = PlayerRecord();
    if (player == nullptr) return;
    const std::uint64_t id = sLogin.player_id() != 0 ? sLogin.player_id() : player->PlayerId;  // a renewal may lack it
    if (player->PlayerId != 0 && player->PlayerId != id) BeginForAnotherPlayer(id);
    player->PlayerId = id;
    TakeFacebookAccount(sLogin.facebook_id(), sLogin.facebook_name(), sLogin.facebook_email());
    if (player->InstalledAt == 0) player->InstalledAt = sLogin.timestamp();
    player->Adid.FillWith(SystemInfomation::GetADID());
    player->Country.FillWith(sLogin.region().country_code());
    player->Region.FillWith(sLogin.region().region_code());
    player->TimeZone.FillWith(sLogin.region().time_zone());
    player->AppleAccountId.FillWith(sLogin.apple_account_id());
}

void AccountManager::OnTokenExpire() {
    m_Token.clear();
    m_TokenExpire = Never;
    Engine::Settings::Erase(TokenKey);
    Engine::Settings::Delete(TokenExpireKey);
    if (m_LoginStatus != LoginStatus::LOGIN) return;
    m_LoginStatus = m_RefreshToken ? LoginStatus::TOKEN_EXPIRED : LoginStatus::LOGOUT;
    if (m_LoginAge > LongestRenewalAge) m_RenewalAge = 0;
}

void AccountManager::OnRefreshTokenExpire() {
    m_RefreshToken.reset();
    Engine::Settings::Erase(RefreshTokenKey);
    m_LoginStatus = LoginStatus::LOGOUT;
    EventManager::Instance().Trigger<AccountLoginOtherDeviceEvent>().Trigger();
    Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_ACCOUNT_LOGIN_OTHER_DEVICE);
}

void AccountManager::Clear() {
    m_Token.clear();
    m_RefreshToken.reset();
    m_LoginStatus = LoginStatus::LOGOUT;
    EraseStoredLogin();
    APIManager::Instance().CloseWebsocket();
}

void AccountManager::EraseStoredLogin() {
    for (const char* key : {TokenKey, TokenExpireKey, RefreshTokenKey}) Engine::Settings::Erase(key);
}

void AccountManager::OnFrame() {
    const float delta = Engine::Time::Delta();
    AutoLogin(delta);
    Renew(delta);
    constexpr float refreshActiveInterval = 20;
    m_RefreshActiveTimer += delta;
    if (m_RefreshActiveTimer > refreshActiveInterval) {
        m_RefreshActiveTimer = 0;
        RefreshActiveDays();
    }
}

void AccountManager::AutoLogin(float delta) {
    constexpr float interval = 30;
    if (!m_LoginCalled || m_LoginStatus != LoginStatus::LOGOUT) return;
    m_AutoLoginTimer += delta;
    if (m_AutoLoginTimer <= interval || !APIManager::Instance().HasNetwork()) return;
    m_AutoLoginTimer = 0;
    Login(Engine::BindClosure(*this, [](bool done) { DebugUtil::Log("AutoLogin result = {0}", done); }), {});
}

// Renews an expired login with the refresh token. When the server refuses a login within a minute after it was made,
// the next renewal waits, each time four times as long, up to a minute.
void AccountManager::Renew(float delta) {
    m_LoginAge += delta;
    if (m_LoginStatus != LoginStatus::TOKEN_EXPIRED || !m_RefreshToken || m_LoginAge < m_RenewalAge) return;
    constexpr float shortestRenewalAge = 0.05f;
    m_RenewalAge = std::clamp(4 * m_RenewalAge, shortestRenewalAge, LongestRenewalAge);
    const std::string refreshToken = *m_RefreshToken;
    Relogin(refreshToken, Engine::BindClosure(*this, [](bool done) { DebugUtil::Log("relogin result = {0}", done); }));
}

void AccountManager::RefreshActiveDays() {
    constexpr std::uint64_t daySeconds = 86'400;
    StorageCommon* const player = PlayerRecord();
    if (player == nullptr) return;
    StorageActiveData& active = player->ActiveData;
    const std::uint64_t now = DeviceHelper::CurrentTimeMillis() / 1000;
    const std::uint64_t today = now / daySeconds, lastDay = active.LastActiveTime / daySeconds;
    if (today == lastDay) return;
    if (today < lastDay) {  // noted while the clock was ahead
        active.LastActiveTime = now;
        return;
    }
    active.TotalActiveDays = active.TotalActiveDays + 1;
    active.LastActiveTime = now;
    active.ContinuousActiveDays = today == lastDay + 1 ? active.ContinuousActiveDays + 1 : 1;
}

}  // namespace Halvexkit
