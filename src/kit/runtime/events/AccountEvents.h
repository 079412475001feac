#pragma once

#include "kit/runtime/events/Subject.h"

// Events of logins, and of authorisations by the social network. Raised on the main thread.
namespace Halvexkit {

class LoginEvent : public Subject<LoginEvent> {};

// Another player than before is logging in on this device, and has the profile already. A service that keeps something
// of the player outside the profile forgets it.
class AnotherPlayerEvent : public Subject<AnotherPlayerEvent> {};

class AccountLoginOtherDeviceEvent : public Subject<AccountLoginOtherDeviceEvent> {
public:
    AccountLoginOtherDeviceEvent& Data() { return *this; }
};

// The player must authorise the social network's token again.
class ReauthFacebookAccessTokenPopEvent : public Subject<ReauthFacebookAccessTokenPopEvent> {};
class ReauthFacebookAccessTokenComfirmEvent : public Subject<ReauthFacebookAccessTokenComfirmEvent> {};
class ReauthFacebookAccessTokenSuccessEvent : public Subject<ReauthFacebookAccessTokenSuccessEvent> {};
class ReauthFacebookAccessTokenFailureEvent : public Subject<ReauthFacebookAccessTokenFailureEvent> {};

// The access to the player's data at the social network has expired.
class ReauthFacebookDataAccessPopEvent : public Subject<ReauthFacebookDataAccessPopEvent> {};
class ReauthFacebookDataAccessSuccessEvent : public Subject<ReauthFacebookDataAccessSuccessEvent> {};
class ReauthFacebookDataAccessFailureEvent : public Subject<ReauthFacebookDataAccessFailureEvent> {};

}  // namespace Halvexkit
