/*
 * Takes a request from its encoding to the call of its listener, and holds what both transports
 * share. Start stamps the call with its name, body and player and hands it to a routine for the
 * socket or for HTTP. Both routines end in Succeed or Fail, which accept the first result of a
 * call and queue it. OnFrame empties the queues one result at a time and checks on delivery that
 * the player is still the same. It also drives the heartbeat, from which the server's time is
 * derived, and the upkeep of the socket.
 */
#include "kit/services/transport/APIManager.h"

#include "engine/base/Guard.h"
#include "engine/codec/Gzip.h"
#include "engine/device/Machine.h"
#include "engine/loop/Time.h"
#include "engine/net/HttpTransport.h"
#include "engine/net/UrlRules.h"
#include "engine/scene/StartRoutine.h"
#include "kit/protocol/schema/error_code.pb.h"
#include "kit/protocol/schema/others.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/ciphers/RC4.h"
#include "kit/runtime/device/DeviceHelper.h"
#include "kit/runtime/device/HalvexNativeBridge.h"
#include "kit/runtime/settings/ConfigurationController.h"
#include "kit/services/account/AccountManager.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/transport/APIConfig.h"

namespace Halvexkit::Network::API {

using namespace Protocol;

// When the settings can't be read, there is no network, and every request fails.
void APIManager::InitImmediately() {
    Engine::Guard::Run([this] { ReadSettings(); });
    // Has to follow ReadSettings, because it needs the host and m_Inited.
    LookForNetwork();
}

void APIManager::ReadSettings() {
    const ConfigurationController& settings = ConfigurationController::Instance();
    m_Secret = settings.APIServerSecret();
    m_Host = settings.APIServerURL();
    while (m_Host.ends_with('/')) m_Host.pop_back();  // paths begin with a slash
    m_Timeout = settings.APIServerTimeout();
    DebugUtil::Log("api server host = {0}", m_Host);
    // Set last, so an exception from any of the reads above leaves the manager uninitialised.
    m_Inited = true;
}

void APIManager::LookForNetwork() {
    m_NetworkStatus = Engine::Reachability();
    if (m_NetworkStatus == Engine::Network::None && Engine::IsOnThisMachine(m_Host)) {
        m_NetworkStatus = Engine::Network::Local;  // a server on this machine needs no network
    }
    // Comes after the local case and overrides it: without settings or a connected transport, even
    // a server on this machine counts as unreachable.
    if (!m_Inited || !Engine::HttpTransport::Current().Connected()) m_NetworkStatus = Engine::Network::None;
    m_HasNetwork = m_NetworkStatus != Engine::Network::None;
    DeviceHelper::SetReachability(m_NetworkStatus);
}

// A login finds out who the player is, and analytics events name theirs: these two belong to no player.
std::uint64_t APIManager::PlayerOf(const std::string& message) {
    // The result is 0 for the two exempt messages and also when there is no player record yet.
    const StorageCommon* const player = message != "CLogin" && message != "CSendEvents" ? PlayerRecord() : nullptr;
    return player != nullptr ? player->PlayerId.Get() : 0;
}

bool APIManager::IsOfAnotherPlayer(const ServerCall& call) {
    // A call stamped with 7 is refused once the record says 9, and also when the record is gone,
    // since 7 differs from 0. A call stamped with 0 is accepted whoever is logged in.
    return call.Player != 0 && call.Player != PlayerOf(call.Name);
}

void APIManager::Start(std::shared_ptr<ServerCall> call, const Message& request, const std::string& replyType) {
    call->Name = TypeName(request);
    // The transports decode the reply as the type that ReplyName gives, and the typed Send casts
    // it to the caller's type without a check. This comparison is what makes that cast valid.
    if (ReplyName(call->Name) != replyType) {
        DebugUtil::LogError("request type {0} response type {1} not match", call->Name, replyType);
        call->OnError(PARAMETER_ERROR, "request and response type not match", nullptr);
        return;
    }
    // The request is encoded and the player noted now, so later changes to either don't alter what
    // is sent or whom it belongs to.
    call->Body = Encode(request);
    call->Player = PlayerOf(call->Name);
    // The route is chosen once. A call that starts on the socket isn't moved to HTTP if the
    // connection drops. The login stays on HTTP because the socket is opened with the token that a
    // login yields.
    const bool overSocket = WebsocketConnted() && call->Name != "CLogin";
    Engine::StartRoutine(*this, overSocket ? SendOverSocket(std::move(call)) : SendOverHttp(std::move(call)));
}

void APIManager::WarnOfUntypedReply() {
    DebugUtil::LogWarning(
        "Halvexkit.Network.API.APIManager.Send is deprecated, please use Halvexkit.Network.API.APIManager.Send<T1,T2> "
        "instead.");
}

void APIManager::Send(const Message& request, Engine::Listener<const Message&> onResponse,
                      Engine::Listener<ErrorCode, const std::string&, const Message*> onError) {
    DebugUtil::LogError(
        "不要在用这个接口了，使用楼下的那个↓↓↓↓↓↓↓↓↓↓↓↓↓↓↓↓↓↓↓↓↓，显示的指定一下Req和Resp的类型，谢谢↓↓↓↓↓↓↓↓↓↓↓↓↓↓↓↓↓↓"
        "↓↓");
    // No reply type is checked here, because the listener takes the base Message and nothing is
    // cast. The result goes through the same queues as that of a typed call.
    const auto call = std::make_shared<ServerCall>(
        ServerCall{TypeName(request), Encode(request), std::move(onResponse), std::move(onError)});
    call->Player = PlayerOf(call->Name);
    Engine::StartRoutine(*this, SendOverHttp(call));
}

// Tells AccountManager of a refused token. Ignores the refusal of a token that has been renewed since the request was
// sent.
void APIManager::TellAccount(const ServerCall& call, int code) {
    AccountManager& account = AccountManager::Instance();
    if (code == REFRESH_TOKEN_EXPIRE_ERROR) account.OnRefreshTokenExpire();
    // If the call went out with token A and the account now holds B, the refusal says nothing
    // about B. Passing it on would expire a fresh token.
    if (code == TOKEN_EXPIRE_ERROR && call.Token == account.Token()) account.OnTokenExpire();
}

void APIManager::Succeed(const std::shared_ptr<ServerCall>& call, OwnedMessage reply) {
    // The flag is set when a result is queued, not when it is delivered. So a reply that comes
    // after the timeout, or a timeout after the reply, is dropped, and the listeners hear of one
    // result.
    if (std::exchange(call->CallbackInvoked, true)) return;
    m_Responses.push_back({call, std::move(reply)});
}

void APIManager::Fail(const std::shared_ptr<ServerCall>& call, int code, std::string text, OwnedMessage reply) {
    if (std::exchange(call->CallbackInvoked, true)) return;
    m_Errors.push_back({call, std::move(reply), ErrorCode(code), std::move(text)});
}

void APIManager::OnFrame() {
    constexpr float heartBeatInterval = 30;
    const float delta = Engine::Time::Delta();
    m_HeartBeatTimer += delta;
    if (m_HeartBeatTimer > heartBeatInterval) {
        // Refreshed before the heartbeat, because SendOverHttp refuses to send while m_HasNetwork
        // is false.
        LookForNetwork();
        // Starting again from zero means that one very long frame, say 95 seconds, causes one
        // heartbeat and not three.
        m_HeartBeatTimer = 0;
        HeartBeat();
    }
    KeepWebsocket(delta);
    // Each queue gives up at most one result per frame, which spreads the listeners' work: five
    // replies that arrive together take five frames.
    DeliverOne(m_Pushes, true);
    DeliverOne(m_Responses, true);
    DeliverOne(m_Errors, false);
}

void APIManager::DeliverOne(std::deque<Result>& results, bool success) {
    if (results.empty()) return;
    // Taken out of the queue before the listener runs. The listener may cause new results to be
    // queued, and one that throws isn't called again with the same result.
    const Result result = std::move(results.front());
    results.pop_front();
    try {
        // Checked at delivery because the login can change while the request is under way or its
        // result waits in the queue.
        if (IsOfAnotherPlayer(*result.Call)) {
            result.Call->OnError(TOKEN_EXPIRE_ERROR, "another player has logged in", nullptr);
        } else if (success) {
            // There is a message here, since successes and pushes are queued with what Unwrapped
            // returned, and that throws instead of returning none.
            result.Call->OnResponse(*result.Message);
        } else {
            result.Call->OnError(result.Code, result.Text, result.Message.get());
        }
    } catch (...) {
        // An exception from a listener is reported and ends here, so the other queues still get
        // their turn in this frame.
        BIManager::Instance().SendException(std::current_exception(), 0, result.Call->Name);
    }
}

void APIManager::HeartBeat() {
    if (!Engine::HttpTransport::Current().Connected()) return;  // tests and bots never have a connection
    Send<CHeartBeat, SHeartBeat>({}, Engine::Bind<&APIManager::OnHeartBeat>(*this),
                                 Engine::Bind<&APIManager::OnNoHeartBeat>(*this));
}

void APIManager::OnHeartBeat(const SHeartBeat& reply) {
    m_LastSyncLocalTime = DeviceHelper::CurrentTimeMillis();
    m_LastSyncServerTime = reply.timestamp();
    // With the device at 1000 and the server at 4000 the offset is 3000. With the two swapped, the
    // unsigned difference wraps, and the cast turns it into -3000.
    m_ServerTimeOffset = std::int64_t(m_LastSyncServerTime - m_LastSyncLocalTime);
}

void APIManager::OnNoHeartBeat(ErrorCode code, const std::string& text, const SHeartBeat*) {
    // The offset and the sync times stay as they are, so GetServerTime goes on from the last
    // heartbeat that succeeded.
    DebugUtil::LogWarning("heart beat errno = {0} errmsg = {1}", CodeName(code), text);
}

std::uint64_t APIManager::GetServerTime() const {
    constexpr std::uint64_t longestTrust = 7'200'000;
    std::uint64_t now = DeviceHelper::CurrentTimeMillis();
    // Distrusts a device clock that is behind the last sync or more than two hours past it. Using
    // the local sync time then yields exactly the server time of that sync. For a sync at
    // 10,000,000 with offset 3000, a clock at 17,200,001 gives 10,003,000. Before the first
    // heartbeat both fields are 0, and the device's time is returned unchanged.
    if (now < m_LastSyncLocalTime || (m_LastSyncLocalTime != 0 && now - m_LastSyncLocalTime > longestTrust)) {
        DebugUtil::LogError("时间前调");
        now = m_LastSyncLocalTime;
    }
    // A negative offset becomes a huge unsigned number, and the wrapping addition then subtracts
    // as intended.
    return now + std::uint64_t(m_ServerTimeOffset);
}

bool APIManager::HasLogin() const { return AccountManager::Instance().HasLogin(); }
LoginStatus APIManager::loginStatus() const { return AccountManager::Instance().Status(); }
void APIManager::Clear() { AccountManager::Instance().Clear(); }

std::vector<std::pair<std::string, std::string>> APIManager::ClientFacts() {
    std::vector<std::pair<std::string, std::string>> facts{
        {"x-type", "protobuf"},
        {"x-accept-gzip", "1"},
        {"x-platform", DeviceHelper::GetPlatformString()},
        {"x-client-version-name", DeviceHelper::GetAppVersion()},
        {"x-client-version-code", std::to_string(HalvexNativeBridge::AndroidVersionCode())},
        {"User-Agent", DeviceHelper::GetUserAgent()}};
    // Without a player record the group is left out instead of being sent as 0.
    if (const StorageCommon* const record = PlayerRecord()) {
        facts.emplace_back("x-user-group", std::to_string(record->AdsPredictUserGroup.Get()));
    }
    return facts;
}

bool APIManager::IsPacked(const ServerCall& call, const APIEntry& entry) {
    constexpr std::size_t longestPlain = 1024;  // bytes
    // Measures the encoded message before encryption. On a route with compression, 1024 bytes go
    // out plain and 1025 are packed.
    return entry.gzip && call.Body.size() > longestPlain;
}

std::string APIManager::Wrapped(const std::string& message, bool isPacked) const {
    // Compression has to come first, because encrypted bytes hardly shrink. Unwrapped undoes the
    // steps in reverse.
    return RC4::Encrypt(m_Secret, isPacked ? gzip(message) : message);
}

OwnedMessage APIManager::Unwrapped(const std::string& type, const std::string& bytes, bool isPacked) const {
    const std::string body = RC4::Decrypt(m_Secret, bytes);
    // A protobuf message whose fields all have default values encodes to no bytes. An empty string
    // is no gzip stream, so it goes straight to Parse even when the reply is marked as packed.
    OwnedMessage message = Parse(type, isPacked && !body.empty() ? gunzip(body) : body);
    if (message == nullptr) throw Engine::Error("a message of the type " + type + " can't be read");
    return message;
}

std::string APIManager::gzip(std::string_view bytes) { return Engine::Codec::Gzip(bytes); }

std::string APIManager::gunzip(std::string_view bytes) {
    constexpr std::size_t mostBytes = std::size_t(64) << 20;
    // The limit is 67,108,864 bytes and applies to the unpacked size, so a small body that expands
    // enormously is refused too.
    std::optional<std::string> unpacked = Engine::Codec::Gunzip(bytes, mostBytes);
    if (!unpacked) throw Engine::Error("the packed body is broken or too large");
    return std::move(*unpacked);
}

}  // namespace Halvexkit::Network::API
