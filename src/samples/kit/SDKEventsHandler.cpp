/*
 * Routes each kit event of the list in `Ears` to an overload of `Hear`, most of which only write a
 * log line. One `Ear` per event type receives the notification and passes it on, so the choice of
 * reaction is made by overload resolution when the program is compiled. The component owns the
 * ears and subscribes them all in `OnWake`, then unsubscribes the same objects in `OnDestroy`.
 */
#include "samples/kit/SDKEventsHandler.h"

#include <tuple>

#include "engine/base/Tracked.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/events/AccountEvents.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/runtime/events/LinkEvents.h"
#include "kit/runtime/events/ProfileEvents.h"
#include "kit/runtime/events/UpdateEvents.h"
#include "kit/services/remote/ChangeableConfig.h"
#include "kit/services/remote/FirebaseState.h"

namespace Ashvane {

using namespace Halvexkit;

namespace {

// The fallback: a plain overload for the exact event type wins over this template. An event
// without one, such as `LoginEvent`, ends here.
template <class E> void Hear(const E&) {}  // most events need no action in this sample

void Hear(const ProfileReplacedEvent&) { DebugUtil::Log("profile replaced by server"); }
void Hear(const AdjustIdUpdatedEvent&) { DebugUtil::Log("adjust id updated"); }
void Hear(const DeepLinkEvent& link) {
    DebugUtil::Log("DeepLinkEvent : path = {0} title = {1} content = {2}", link.route, link.title, link.content);
}
// Starts a fetch of the remote configuration, then logs `Initialized` as it stands right after
// that call.
void Hear(const FirebaseInstanceIdReceived&) {
    ChangeableConfig::Instance().FetchDataAsync(false);
    DebugUtil::Log("the analytics suite knows this device; it is ready: {0}", FirebaseState::Instance().Initialized);
}
void Hear(const ReauthFacebookDataAccessPopEvent&) { DebugUtil::Log("ReauthFacebookDataAccessPopEvent"); }
void Hear(const ReauthFacebookDataAccessSuccessEvent&) { DebugUtil::Log("ReauthFacebookDataAccessSuccessEvent"); }
void Hear(const ReauthFacebookDataAccessFailureEvent&) { DebugUtil::Log("ReauthFacebookDataAccessFailureEvent"); }
void Hear(const ReauthFacebookAccessTokenComfirmEvent&) { DebugUtil::Log("ReauthFacebookAccessTokenComfirmEvent"); }
void Hear(const ReauthFacebookAccessTokenPopEvent&) { DebugUtil::Log("ReauthFacebookAccessTokenPopEvent"); }
void Hear(const ReauthFacebookAccessTokenSuccessEvent&) { DebugUtil::Log("ReauthFacebookAccessTokenSuccessEvent"); }
void Hear(const ReauthFacebookAccessTokenFailureEvent&) { DebugUtil::Log("ReauthFacebookAccessTokenFailureEvent"); }

// A new `Hear` overload belongs above this template, as unqualified names are looked up where the
// template is defined. Further down it could be passed over in favour of the empty fallback.
template <class E> class Ear : public IEventHandler<E>, public Engine::Tracked {
public:
    void OnNotify(const E& event) override { Hear(event); }
};

}  // namespace

// Without ProfileConflictEvent: a handler of that one has to answer it, as `HalvexSDKDemo` does.
struct SDKEventsHandler::Ears {
    // To listen to another event, add its `Ear` here; subscribing and unsubscribing both walk the
    // whole tuple.
    std::tuple<Ear<LoginEvent>, Ear<AccountLoginOtherDeviceEvent>, Ear<ProfileReplacedEvent>, Ear<ProfileFetchedEvent>,
               Ear<ProfileCreatedEvent>, Ear<ProfileResolvedEvent>, Ear<CheckUpdateEvent>, Ear<AdjustIdUpdatedEvent>,
               Ear<DownloadFileEvent>, Ear<DeepLinkEvent>, Ear<FirebaseInstanceIdReceived>,
               Ear<ReauthFacebookDataAccessPopEvent>, Ear<ReauthFacebookDataAccessSuccessEvent>,
               Ear<ReauthFacebookDataAccessFailureEvent>, Ear<ReauthFacebookAccessTokenComfirmEvent>,
               Ear<ReauthFacebookAccessTokenPopEvent>, Ear<ReauthFacebookAccessTokenSuccessEvent>,
               Ear<ReauthFacebookAccessTokenFailureEvent>>
        All;
};

SDKEventsHandler::SDKEventsHandler() : m_Ears(std::make_unique<Ears>()) {}
// Defined here because `std::unique_ptr` needs the complete type `Ears` to delete it, and the
// header only declares it.
SDKEventsHandler::~SDKEventsHandler() = default;

// The fold over the comma operator subscribes the ears in tuple order. They are taken by
// reference, so `OnDestroy` can hand over the very same objects.
void SDKEventsHandler::OnWake() {
    std::apply([](auto&... ears) { (EventManager::Instance().Subscribe(ears), ...); }, m_Ears->All);
}

void SDKEventsHandler::OnDestroy() {
    std::apply([](auto&... ears) { (EventManager::Instance().Unsubscribe(ears), ...); }, m_Ears->All);
}

}  // namespace Ashvane
