// The part of AccountManager that binds the player's account to a social network or to Apple, and logs in with those
// accounts.
#include <fmt/format.h>

#include "engine/base/Text.h"
#include "engine/files/Settings.h"
#include "kit/protocol/Messages.h"
#include "kit/protocol/schema/account.pb.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/protocol/schema/error_code.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/device/DeviceHelper.h"
#include "kit/runtime/events/AccountEvents.h"
#include "kit/services/account/AccountManager.h"
#include "kit/services/account/AppleLoginManager.h"
#include "kit/services/account/FacebookManager.h"
#include "kit/services/analytics/RaiseAndReport.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageManager.h"
#include "kit/services/transport/APIManager.h"

namespace Halvexkit {

using namespace Network::API::Protocol;
using Network::API::APIManager;
using Plexor::Constants;
using Plexor::SDKError;
using Plexor::UserInfo;

namespace {

// 1: the next login asks the player to authorise the token again.
constexpr const char* ReauthKey = "FBAccessTokenReauth";

// A callback that clears the account in the player's profile after a successful logout.
template <auto Account> SignIn::Callback Forgetting(AccountManager& receiver, const Engine::Listener<bool>& callback) {
    // `Account` is a pointer to the member of StorageCommon that is to be emptied, so the same
    // code serves FacebookId and AppleAccountId and leaves the other fields of the record alone.
    return Engine::BindClosure(receiver, [callback](const std::string&, const UserInfo*, const SDKError& error) {
        const bool isOut = error.err == Constants::kErrorSuccess;
        // The record is looked up when the result arrives, not when the logout starts. A missing
        // record skips only the clearing; `callback` still gets true, because the logout itself
        // has succeeded.
        StorageCommon* const player = isOut ? PlayerRecord() : nullptr;
        if (player != nullptr) player->*Account = "";
        callback(isOut);
    });
}

// Signs the player in at a service. `callback` gets the user there, or nullptr after a failure, whose reason is then in
// `LastErrorMessage`. Cancelling counts as a failure when there is no `cancelCallback`.
template <class Service>
void SignInTo(std::string_view name, const Engine::Listener<const UserInfo*>& callback,
              Engine::Listener<> cancelCallback) {
    AccountManager& account = AccountManager::Instance();
    Service& service = Service::Instance();
    // This test has to come before Login: SignIn::Login returns at once for a player who is
    // already logged in and doesn't call its callback, so `callback` would never run. Here it runs
    // before SignInTo returns.
    if (service.IsLoggedIn()) {
        const UserInfo* const user = service.GetUserInfo();
        if (user == nullptr) account.LastErrorMessage = fmt::format("IsLoggedInAndEmpty{}Token", name);
        return callback(user);
    }
    // Both callbacks are copied because the answer may come after SignInTo has returned. `name` is
    // only a view, so its text has to outlive the login; the callers pass string literals.
    const auto finish = [&account, name, callback, cancelCallback](const std::string&, const UserInfo* user,
                                                                   const SDKError& error) {
        if (error.err == Constants::kErrorSuccess) return callback(user);
        // With a `cancelCallback` only that one is called, and LastErrorMessage keeps its old
        // value. Without one, a cancelled login goes on to the failure below.
        if (error.err == Constants::kErrorUserCanceled && cancelCallback) {
            DebugUtil::Log("{0} user canceled", Engine::Utf16::ToLower(name));
            return cancelCallback();
        }
        account.LastErrorMessage = error.errmsg;
        callback(nullptr);
    };
    // Without a login service `finish` runs inside this very call, with the error that
    // SignIn::Expect passes on.
    service.Login(Engine::BindClosure(account, finish));
}

}  // namespace

// The id in the profile decides, not the session at FacebookManager: a player may be signed in
// there and still count as not bound.
bool AccountManager::HasBindFacebook() const { return !GetFacebookId().empty(); }

std::string AccountManager::GetFacebookId() const {
    const StorageCommon* const player = PlayerRecord();
    return player != nullptr ? player->FacebookId.Get() : std::string();
}

bool AccountManager::HasBindEmail() const {
    const StorageCommon* const player = PlayerRecord();
    return player != nullptr && !player->Email.Get().empty();
}

// False where Apple's sign-in doesn't exist, even if the profile holds an Apple id. BindApple then
// goes on to GetAppleToken, which fails there for lack of a service, so its callback gets false.
bool AccountManager::HasBindApple() const {
    const StorageCommon* const player = PlayerRecord();
    return AppleLoginManager::IsCurrentPlatformSupported() && player != nullptr &&
           !player->AppleAccountId.Get().empty();
}

void AccountManager::LoginWithFacebook(const std::string& facebookToken, Engine::Listener<bool> callback) {
    CLogin login;
    login.set_facebook_token(facebookToken);
    Login(login, std::move(callback));
}

void AccountManager::LoginWithApple(const std::string& identityToken, const std::string& authorizationCode,
                                    Engine::Listener<bool> callback) {
    CLogin login;
    login.set_apple_identity_token(identityToken);
    login.set_apple_authorization_code(authorizationCode);
    Login(login, std::move(callback));
}

// `callback` gets an empty string when the sign-in has failed, so callers test the token and find
// the reason in LastErrorMessage. After a cancellation handled by `cancelCallback` it isn't called
// at all.
void AccountManager::GetFacebookToken(Engine::Listener<const std::string&> callback,
                                      Engine::Listener<> cancelCallback) {
    const auto deliver = [callback](const UserInfo* user) {
        callback(user != nullptr ? user->userToken : std::string());
    };
    SignInTo<FacebookManager>("Facebook", Engine::BindClosure(*this, deliver), std::move(cancelCallback));
}

void AccountManager::GetAppleToken(Engine::Listener<const std::string&, const std::string&> callback,
                                   Engine::Listener<> cancelCallback) {
    const auto deliver = [callback](const UserInfo* user) {
        user != nullptr ? callback(user->appleIdentityToken, user->appleAuthorizationCode) : callback({}, {});
    };
    SignInTo<AppleLoginManager>("Apple", Engine::BindClosure(*this, deliver), std::move(cancelCallback));
}

bool AccountManager::ReauthWanted() { return Engine::Settings::Int(ReauthKey) == 1; }

// Has two stages: the network renews the token, then the game logs in with it. `callback` gets
// false when the first stage fails, and otherwise the result of the login. The success and failure
// events sent here tell only about the first stage.
void AccountManager::Reauth(Engine::Listener<bool> callback) {
    RaiseAndReport<ReauthFacebookAccessTokenPopEvent>(
        BiEventCommon::COMMON_GAME_EVENT_TYPE_REAUTH_FACEBOOK_ACCESS_TOKEN_POP);
    FacebookManager::Instance().ReauthFacebookToken(
        Engine::BindClosure(*this, [this, callback](const std::string&, const UserInfo* user, const SDKError& error) {
            if (error.err != Constants::kErrorSuccess || user == nullptr || user->userToken.empty()) {
                LastErrorMessage = error.errmsg;
                RaiseAndReport<ReauthFacebookAccessTokenFailureEvent>(
                    BiEventCommon::COMMON_GAME_EVENT_TYPE_REAUTH_FACEBOOK_ACCESS_TOKEN_FAILURE);
                return callback(false);
            }
            RaiseAndReport<ReauthFacebookAccessTokenSuccessEvent>(
                BiEventCommon::COMMON_GAME_EVENT_TYPE_REAUTH_FACEBOOK_ACCESS_TOKEN_SUCCESS);
            // Reset only after a new token has arrived: a failure above leaves the setting alone,
            // so ReauthWanted answers as before and the player can be asked again.
            Engine::Settings::SetInt(ReauthKey, 0);
            LoginWithFacebook(user->userToken, callback);
        }));
}

void AccountManager::BindFacebook(Engine::Listener<bool> callback, Engine::Listener<> cancelCallback) {
    if (HasBindFacebook()) return callback(true);
    GetFacebookToken(Engine::BindClosure(*this,
                                         [this, callback](const std::string& token) {
                                             if (token.empty()) return callback(false);
                                             // Without a login there is no account to attach the
                                             // token to, so it is used to log in instead, and the
                                             // result of that login is the result of the binding.
                                             if (!HasLogin()) {
                                                 return LoginWithFacebook(token, callback);
                                             }
                                             BindFacebookWithServer(token, callback);
                                         }),
                     std::move(cancelCallback));
}

void AccountManager::BindFacebookWithServer(const std::string& facebookToken, Engine::Listener<bool> callback) {
    CBindFacebook request;
    request.set_facebook_token(facebookToken);
    APIManager::Instance().Send<CBindFacebook, SBindFacebook>(
        request,
        Engine::BindClosure(*this,
                            [callback](const SBindFacebook& reply) {
                                // The account goes into the record before the profile is
                                // requested, and `callback` gets the outcome of that request, so
                                // the caller hears of the binding after both steps.
                                TakeFacebookAccount(reply.facebook_id(), reply.facebook_name(), reply.facebook_email());
                                StorageManager::Instance().GetOrCreateProfile(callback);
                            }),
        Engine::BindClosure(
            *this, [this, facebookToken, callback](ErrorCode code, const std::string& text, const SBindFacebook*) {
                DebugUtil::LogError("bind facebook failure errno {0} errmsg {1}", int(code), text);
                // One refusal isn't final: the network account has an owner already. If player A
                // tries to bind an account that belongs to player B, the game calls Clear and logs
                // in as B with the same token.
                if (code != FACEBOOK_ALREADY_BINDED_ERROR) return RefuseBinding(text, callback);
                Clear();
                LoginWithFacebook(facebookToken, AsOwner(callback));
            }));
}

// Name and address belong to the account: a new account doesn't inherit those of the one before.
void AccountManager::TakeFacebookAccount(const std::string& id, const std::string& name, const std::string& email) {
    StorageCommon* const player = PlayerRecord();
    if (player == nullptr) return;
    // Worked out before the id is overwritten, as the two lines after that depend on it. An empty
    // id in the reply doesn't count as new and leaves the stored one.
    const bool isNew = !id.empty() && id != player->FacebookId.Get();
    if (isNew) player->FacebookId = id;
    // With "7" and "Ann" stored, a reply with "7" and no name keeps "Ann", while a reply with "8"
    // and no name empties it.
    if (isNew || !name.empty()) player->FacebookName = name;
    if (isNew || !email.empty()) player->FacebookEmail = email;
}

void AccountManager::BindApple(Engine::Listener<bool> callback, Engine::Listener<> cancelCallback) {
    if (HasBindApple()) return callback(true);
    GetAppleToken(Engine::BindClosure(*this,
                                      [this, callback](const std::string& token, const std::string& code) {
                                          if (token.empty() || code.empty()) return callback(false);
                                          if (!HasLogin()) return LoginWithApple(token, code, callback);
                                          BindAppleWithServer(token, code, callback);
                                      }),
                  std::move(cancelCallback));
}

void AccountManager::BindAppleWithServer(const std::string& appleToken, const std::string& code,
                                         Engine::Listener<bool> callback) {
    CBindApple request;
    request.set_apple_identity_token(appleToken);
    request.set_apple_authorization_code(code);
    APIManager::Instance().Send<CBindApple, SBindApple>(
        request,
        Engine::BindClosure(*this,
                            [callback](const SBindApple& reply) {
                                // A missing record doesn't stop the binding: the id isn't stored
                                // then, but the profile is still requested and `callback` still
                                // gets its outcome.
                                if (StorageCommon* const player = PlayerRecord())
                                    player->AppleAccountId.FillWith(reply.apple_account_id());
                                StorageManager::Instance().GetOrCreateProfile(callback);
                            }),
        Engine::BindClosure(
            *this, [this, appleToken, code, callback](ErrorCode error, const std::string& text, const SBindApple*) {
                DebugUtil::LogError("bind apple failure errno {0} errmsg {1}", int(error), text);
                if (error != APPLE_ID_ALREADY_BINDED_ERROR) return RefuseBinding(text, callback);
                Clear();
                LoginWithApple(appleToken, code, AsOwner(callback));
            }));
}

// The reason is stored before the call, so that `callback` can already read it in
// LastErrorMessage.
void AccountManager::RefuseBinding(const std::string& text, const Engine::Listener<bool>& callback) {
    LastErrorMessage = text;
    callback(false);
}

// Wraps the callback of a login to the account's own player. Such a login loads that player's profile from the server,
// which overwrites the facts of the login (player id, accounts), so they are written again.
Engine::Listener<bool> AccountManager::AsOwner(Engine::Listener<bool> callback) {
    return Engine::BindClosure(*this, [this, callback](bool success) {
        // The facts are written before `callback` runs, so it finds them in place. The presence of
        // a login result decides, not `success`.
        if (const SLogin* const reply = LoginResult()) UpdateStorageAfterLogin(*reply);
        callback(success);
    });
}

// Works in a fixed order: the server unbinds, the network logs out, and only then is the id
// emptied in the profile. If the server refuses, the later steps don't happen and the player stays
// bound. The emptied id also makes the next account count as new in TakeFacebookAccount.
void AccountManager::LogoutWithFacebook(Engine::Listener<bool> callback) {
    CUnbindFacebook request;
    request.set_device_id(DeviceHelper::GetDeviceId());
    const SignIn::Callback loggedOut = Forgetting<&StorageCommon::FacebookId>(*this, callback);
    APIManager::Instance().Send<CUnbindFacebook, SUnbindFacebook>(
        request,
        Engine::BindClosure(*this,
                            [loggedOut](const SUnbindFacebook&) { FacebookManager::Instance().LogOut(loggedOut); }),
        Engine::BindClosure(*this, [callback](ErrorCode code, const std::string& text, const SUnbindFacebook*) {
            DebugUtil::Log("UnbindFacebook errno = {0} errmsg = {1}", CodeName(code), text);
            callback(false);
        }));
}

void AccountManager::LogoutWithApple(Engine::Listener<bool> callback) {
    // Tested before the request: without the service the server would unbind the account, but the
    // logout after it would fail and leave the id in the profile.
    if (!AppleLoginManager::IsCurrentPlatformSupported()) return callback(false);
    CUnbindApple request;
    request.set_device_id(DeviceHelper::GetDeviceId());
    const SignIn::Callback loggedOut = Forgetting<&StorageCommon::AppleAccountId>(*this, callback);
    APIManager::Instance().Send<CUnbindApple, SUnbindApple>(
        request,
        Engine::BindClosure(*this,
                            [loggedOut](const SUnbindApple&) { AppleLoginManager::Instance().LogOut(loggedOut); }),
        Engine::BindClosure(*this,
                            [callback](ErrorCode, const std::string&, const SUnbindApple*) { callback(false); }));
}

}  // namespace Halvexkit
