#pragma once

#include <cstdint>
#include <limits>
#include <optional>
#include <string>

#include "engine/base/Listener.h"
#include "kit/protocol/Messages.h"
#include "kit/runtime/Manager.h"
#include "kit/services/Fwd.h"

namespace Halvexkit {

enum class LoginStatus {
    LOGOUT,
    LOGIN_LOCKING,  // a login is under way; requests that need one wait for its reply
    LOGIN,
    TOKEN_EXPIRED  // the refresh token is used to log in again
};

// The player's login at the game's server. It is stored between runs, and renewed by itself when it is lost.
class AccountManager : public Manager<AccountManager> {
public:
    void Init() {}  // `Instance` has already initialised the manager

    // Logs the player in with the bound account, else with the device id. `callback` gets true when the login and the
    // sync of the profile have succeeded. A login that was restored from the last run gives true at once, without a
    // sync. When the player cancels a sign-in, only `cancelCallback` is called.
    void Login(Engine::Listener<bool> callback, Engine::Listener<> cancelCallback);
    void LoginWithDeviceId(const std::string& deviceId, Engine::Listener<bool> callback);
    // The password isn't stored. The app repeats this call after an AccountLoginOtherDeviceEvent and at each start
    // without a login. Otherwise `Login` and the automatic login bring the device's own player.
    void LoginWithEmailAndPassword(const std::string& email, const std::string& password,
                                   Engine::Listener<bool> callback);
    void LoginWithFacebook(const std::string& facebookToken, Engine::Listener<bool> callback);
    void LoginWithApple(const std::string& identityToken, const std::string& authorizationCode,
                        Engine::Listener<bool> callback);
    void Relogin(const std::string& refreshToken, Engine::Listener<bool> callback);
    void Login(const Network::API::Protocol::CLogin& cLogin, Engine::Listener<bool> callback);
    // Forgets the login and closes the connection that was opened with it. After a call of `Login`, the kit logs in
    // again within 30 seconds.
    void Clear();

    LoginStatus Status() const { return m_LoginStatus; }
    bool HasLogin() const { return m_LoginStatus == LoginStatus::LOGIN; }
    const std::string& Token() const { return m_Token; }  // empty without a login
    std::string RefreshToken() const { return m_RefreshToken.value_or(""); }
    // The last reply; none before the first login of this run.
    const Network::API::Protocol::SLogin* LoginResult() const;

    // Outside accounts that are bound to this player. Binding an account that belongs to another player logs in as that
    // player.
    bool HasBindFacebook() const;
    bool HasBindApple() const;
    bool HasBindEmail() const;
    std::string GetFacebookId() const;
    void BindFacebook(Engine::Listener<bool> callback, Engine::Listener<> cancelCallback);
    void BindApple(Engine::Listener<bool> callback, Engine::Listener<> cancelCallback);
    void LogoutWithFacebook(Engine::Listener<bool> callback);  // unbinds the account on the server, too
    void LogoutWithApple(Engine::Listener<bool> callback);
    std::string LastErrorMessage;  // of the last sign-in or binding that failed

    // Called by APIManager when the server refuses a token.
    void OnTokenExpire();
    void OnRefreshTokenExpire();

    void RefreshActiveDays();

protected:
    void InitImmediately() override;
    void OnFrame() override;

private:
    // The callbacks get empty texts after a failure.
    void GetFacebookToken(Engine::Listener<const std::string&> callback, Engine::Listener<> cancelCallback);
    void GetAppleToken(Engine::Listener<const std::string&, const std::string&> callback,
                       Engine::Listener<> cancelCallback);
    static bool ReauthWanted();
    void Reauth(Engine::Listener<bool> callback);
    void BindFacebookWithServer(const std::string& facebookToken, Engine::Listener<bool> callback);
    void BindAppleWithServer(const std::string& appleToken, const std::string& code, Engine::Listener<bool> callback);
    void RefuseBinding(const std::string& text, const Engine::Listener<bool>& callback);
    Engine::Listener<bool> AsOwner(Engine::Listener<bool> callback);

    void AutoLogin(float delta);
    void Renew(float delta);
    void FinishLogin(const Network::API::Protocol::SLogin& sLogin, Engine::Listener<bool> callback);
    void FailLogin(Network::API::Protocol::ErrorCode code, const std::string& text,
                   const Engine::Listener<bool>& callback);
    void OnLoginSuccess(const Network::API::Protocol::SLogin& sLogin);
    void StoreLogin() const;
    static void EraseStoredLogin();
    void UpdateStorageAfterLogin(const Network::API::Protocol::SLogin& sLogin);
    static void BeginForAnotherPlayer(std::uint64_t playerId);
    static void TakeFacebookAccount(const std::string& id, const std::string& name, const std::string& email);

    static constexpr std::uint64_t Never = std::numeric_limits<std::uint64_t>::max();

    LoginStatus m_LoginStatus = LoginStatus::LOGOUT;
    std::string m_Token;
    std::optional<std::string> m_RefreshToken;
    std::uint64_t m_TokenExpire = Never;  // UTC milliseconds
    Network::API::Protocol::OwnedMessage m_LoginResult;
    bool m_LoginCalled = false;  // after the first call of `Login`, a lost login is repeated by itself
    float m_AutoLoginTimer = 0, m_RefreshActiveTimer = 0;
    // Seconds since the last login, and the age that the login must have for its renewal.
    float m_LoginAge = 0, m_RenewalAge = 0;
};

}  // namespace Halvexkit
