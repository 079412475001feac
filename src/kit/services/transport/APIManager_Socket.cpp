// The part of APIManager that uses the Socket.IO connection. An event is named like its request. Its values are the
// encrypted message and whether it is compressed. The acknowledgement has the code, the text, the reply and whether
// that is compressed.
#include <algorithm>

#include "engine/base/WholeNumber.h"
#include "engine/net/HttpTransport.h"
#include "engine/net/SocketClient.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/protocol/schema/error_code.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/events/ConnectionEvents.h"
#include "kit/runtime/settings/ConfigurationController.h"
#include "kit/services/account/AccountManager.h"
#include "kit/services/account/FacebookManager.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/analytics/RaiseAndReport.h"
#include "kit/services/transport/APIConfig.h"
#include "kit/services/transport/APIManager.h"

namespace Halvexkit::Network::API {

using namespace Protocol;

namespace {

constexpr float ReconnectInterval = 10;  // seconds

// Searching by kind serves both layouts: a push has its bytes after the type, an acknowledgement
// after the code and the text. Without any binary value the result is an empty string.
std::string Bytes(const Engine::SocketValues& values) {  // the first value that is binary
    for (const Engine::SocketValue& value : values) {
        if (const auto* const bytes = std::get_if<Engine::SocketBytes>(&value)) return bytes->Bytes;
    }
    return {};
}

// Takes a number as well as a string, so a code sent as 0 or as "0" reads the same. Anything else
// throws, which Acknowledge turns into a failed call.
std::string TextAt(const Engine::SocketValues& values, std::size_t index) {
    if (index >= values.size()) throw Engine::Error("an acknowledgement lacks a value");
    if (const auto* const text = std::get_if<std::string>(&values[index])) return *text;
    if (const auto* const number = std::get_if<std::int64_t>(&values[index])) return std::to_string(*number);
    throw Engine::Error("an acknowledgement has a value of another kind");
}

}  // namespace

// Both are defined here because the header only declares SocketClient, and the unique_ptr needs
// the complete type to destroy it.
APIManager::APIManager() = default;
APIManager::~APIManager() = default;

bool APIManager::WebsocketConnted() const { return m_Socket != nullptr && m_Socket->IsOpen(); }

void APIManager::InitWebsocket() {
    // Set before the checks that may return, so a call made before the login isn't lost:
    // KeepWebsocket keeps trying until the conditions are met.
    m_SocketWanted = true;
    if (!m_Inited || !AccountManager::Instance().HasLogin() || WebsocketConnted()) return;
    if (!ConfigurationController::Instance().SocketIOEnabled() || !Engine::HttpTransport::Current().Connected()) return;
    std::vector<std::pair<std::string, std::string>> query = ClientFacts();
    query.emplace_back("x-token", AccountManager::Instance().Token());
    query.emplace_back("x-encrypted", "true");
    // Gives the new connection its full ten seconds to open before KeepWebsocket would replace it.
    m_SocketTimer = 0;
    // The old connection ends here, before the new one opens.
    m_Socket = std::make_unique<Engine::SocketClient>(m_Host + "/socket.io/", query);
    // The listeners are attached before Open, so that no early event is missed.
    m_Socket->Connected.Add(Engine::Bind<&APIManager::OnSocketConnected>(*this));
    m_Socket->Disconnected.Add(Engine::Bind<&APIManager::OnSocketDisconnected>(*this));
    m_Socket->Failed.Add(Engine::Bind<&APIManager::OnSocketFailed>(*this));
    m_Socket->Received.Add(Engine::Bind<&APIManager::OnSocketEvent>(*this));
    m_Socket->Open();
}

void APIManager::CloseWebsocket() {
    // Has to be read before Close changes it. A connection that was still opening is closed
    // without the event below.
    const bool wasOpen = WebsocketConnted();
    if (m_Socket != nullptr) m_Socket->Close();  // also one that is only about to open, with the token before
    if (wasOpen) RaiseAndReport<SocketIODisconnected>(BiEventCommon::COMMON_GAME_EVENT_TYPE_SOCKET_IO_DISCONNECTED);
    // Also marks the socket as wanted, so closing it doesn't end the reconnecting. Without a login
    // this returns early, and KeepWebsocket tries again later.
    InitWebsocket();
}

// Reopens a lost connection at once, unless it was opened only a moment ago.
void APIManager::KeepWebsocket(float delta) {
    if (!m_SocketWanted) return;
    // The timer also runs while the connection is open. One that is lost after 600 seconds is
    // already past the limit and is reopened in the next frame, while one that fails to open is
    // retried after a little more than 10 seconds.
    m_SocketTimer += delta;
    if (m_SocketTimer <= ReconnectInterval || WebsocketConnted()) return;
    // Reset here as well, because InitWebsocket may return before its own reset, and it would then
    // be called again in every frame.
    m_SocketTimer = 0;
    InitWebsocket();
}

void APIManager::OnSocketConnected() {
    DebugUtil::Log("SocketIO Connect");
    RaiseAndReport<SocketIOConnected>(BiEventCommon::COMMON_GAME_EVENT_TYPE_SOCKET_IO_CONNECTED);
}

// Only reports the loss. The reopening is left to KeepWebsocket, which looks at the state of the
// socket and not at these events.
void APIManager::OnSocketDisconnected() {
    DebugUtil::Log("SocketIO Disconnect");
    RaiseAndReport<SocketIODisconnected>(BiEventCommon::COMMON_GAME_EVENT_TYPE_SOCKET_IO_DISCONNECTED);
}

void APIManager::OnSocketFailed(const std::string& why) {
    DebugUtil::LogError("SocketIO Error: {0}", why);
    RaiseAndReport<SocketIOError>(BiEventCommon::COMMON_GAME_EVENT_TYPE_SOCKET_IO_ERROR);
}

void APIManager::OnSocketEvent(const std::string& name, const Engine::SocketValues& values) {
    // All three events need a string as their first value; without it the event is ignored. For a
    // push this string is the message's type.
    const auto* const text = values.empty() ? nullptr : std::get_if<std::string>(&values.front());
    if (text == nullptr) return;
    if (name == "/debug") DebugUtil::Log("websocket debug: {0}", *text);
    if (name == "/error") DebugUtil::LogError("websocket error: {0}", *text);
    if (name == "/push") TakePush(*text, Bytes(values));
}

void APIManager::Listen(const std::string& type, Engine::Listener<const Message&> callback) {
    if (m_PushCallbacks.contains(type)) DebugUtil::Log("push callback duplicated, replacing...");
    m_PushCallbacks[type] = std::move(callback);
}

void APIManager::TakePush(const std::string& type, const std::string& body) {
    const auto found = m_PushCallbacks.find(type);
    // Looked up before decoding, so a push that nobody listens for costs no decryption.
    if (found == m_PushCallbacks.end()) return DebugUtil::LogError("websocket push {0} no callbacks", type);
    // A push is dressed up as a call so that DeliverOne can treat it like a reply. It carries the
    // player at its arrival and is refused if another has logged in by the time of its delivery.
    const auto push =
        std::make_shared<ServerCall>(ServerCall{.Name = type, .OnResponse = found->second, .Player = PlayerOf(type)});
    // Queued directly and not through Succeed, since no timeout competes with it. Pushes are read
    // as uncompressed.
    m_Pushes.push_back({push, Unwrapped(type, body, false)});
}

// Has no wait for a login as SendOverHttp does, because InitWebsocket opens a connection only when
// there is one.
Engine::Routine APIManager::SendOverSocket(std::shared_ptr<ServerCall> call) {
    const APIEntry* const entry = APIConfig::Find(call->Name);
    if (entry == nullptr) {
        Fail(call, API_NOT_EXISTS_ERROR, "api mapping dosen't contain the " + call->Name);
        co_return;
    }
    const bool isPacked = IsPacked(*call, *entry);
    // Not sent with the event, since the connection was opened with a token. TellAccount needs it
    // to judge a refusal.
    call->Token = AccountManager::Instance().Token();
    m_Socket->Emit(
        call->Name, {Engine::SocketBytes{Wrapped(call->Body, isPacked)}, isPacked},
        Engine::BindClosure(*this, [this, call](const Engine::SocketValues& values) { Acknowledge(call, values); }));
    // The routine sleeps for the whole time even when the answer comes early. With a timeout of 20
    // and an answer after 3 seconds, the Fail at 20 finds the call already settled.
    co_yield Engine::Wait::Seconds(float(std::max(m_Timeout, entry->timeout)));
    Fail(call, HTTP_TIMEOUT_ERROR, "websocket timeout");  // has no effect once the call has a result
}

void APIManager::Acknowledge(const std::shared_ptr<ServerCall>& call, const Engine::SocketValues& values) {
    try {
        // The size is tested before the fourth value is read. A shorter acknowledgement counts as
        // uncompressed.
        const bool isPacked = values.size() >= 4 && values[3] == Engine::SocketValue(true);
        // Read before the code, so that a failure can pass its message on to the listener as well.
        OwnedMessage reply = Unwrapped(ReplyName(call->Name), Bytes(values), isPacked);
        const std::optional<int> code = Engine::WholeNumber<int>(TextAt(values, 0));
        if (!code) throw Engine::Error("the result's code is no number");
        const std::string text = TextAt(values, 1);
        if (*code == SUCCESS) return Succeed(call, std::move(reply));
        TellAccount(*call, *code);
        // Runs before the error is queued, so FacebookManager knows of the expired login by the
        // time the listener is called.
        if (*code == FACEBOOK_AUTH_EXPIRE_ERROR) FacebookManager::Instance().OnFacebookAuthExpire();
        Fail(call, *code, text, std::move(reply));
    } catch (...) {
        const std::string failure = Engine::Describe(std::current_exception());
        Fail(call, UNKNOWN_ERROR, failure);
        DebugUtil::LogError("APIManager Exception {0} ", failure);
        BIManager::Instance().SendException(std::current_exception(), 0, call->Name);
    }
}

}  // namespace Halvexkit::Network::API
