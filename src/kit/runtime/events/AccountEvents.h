#pragma once

#include "kit/runtime/events/Subject.h"

// Logins, and the authorisations of the social login. Raised by the account code on its own thread, the main one.
namespace Halvexkit {

class LoginEvent : public Subject<LoginEvent> {};

class AccountLoginOtherDeviceEvent : public Subject<AccountLoginOtherDeviceEvent> {
public:
    AccountLoginOtherDeviceEvent& Data() { return *this; }
};

// The social login's token must be authorised again.
class ReauthFacebookAccessTokenPopEvent : public Subject<ReauthFacebookAccessTokenPopEvent> {};
class ReauthFacebookAccessTokenComfirmEvent : public Subject<ReauthFacebookAccessTokenComfirmEvent> {};
class ReauthFacebookAccessTokenSuccessEvent : public Subject<ReauthFacebookAccessTokenSuccessEvent> {};
class ReauthFacebookAccessTokenFailureEvent : public Subject<ReauthFacebookAccessTokenFailureEvent> {};

// Its access to the player's data has expired.
class ReauthFacebookDataAccessPopEvent : public Subject<ReauthFacebookDataAccessPopEvent> {};
class ReauthFacebookDataAccessSuccessEvent : public Subject<ReauthFacebookDataAccessSuccessEvent> {};
class ReauthFacebookDataAccessFailureEvent : public Subject<ReauthFacebookDataAccessFailureEvent> {};

}  // namespace Halvexkit
