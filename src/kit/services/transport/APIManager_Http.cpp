// The part of APIManager that sends requests over HTTP. Both bodies are encrypted with the server's secret.
#include <algorithm>

#include "engine/base/WholeNumber.h"
#include "engine/loop/Time.h"
#include "engine/net/HttpCall.h"
#include "kit/protocol/schema/error_code.pb.h"
#include "kit/services/account/AccountManager.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/transport/APIConfig.h"
#include "kit/services/transport/APIManager.h"

namespace Halvexkit::Network::API {

using namespace Protocol;

namespace {

constexpr float ConnectSeconds = 5;  // short, because the title screen waits for the login

int ResultCode(const Engine::HttpReply& reply) {
    const std::vector<std::string> values = reply.Header("x-errno");
    // A missing header and one that isn't a number both give UNKNOWN_ERROR, so a reply without a
    // readable code isn't taken for a success.
    return values.empty() ? UNKNOWN_ERROR : Engine::WholeNumber<int>(values.front()).value_or(UNKNOWN_ERROR);
}

}  // namespace

// The routine holds its own shared_ptr, which keeps the call alive across the frames in which it
// waits.
Engine::Routine APIManager::SendOverHttp(std::shared_ptr<ServerCall> call) {
    if (!m_HasNetwork) {
        Fail(call, NETWORK_ERROR, "no network");
        co_return;
    }
    const APIEntry* const entry = APIConfig::Find(call->Name);
    if (entry == nullptr) {
        Fail(call, API_NOT_EXISTS_ERROR, "api mapping dosen't contain the " + call->Name);
        co_return;
    }
    const int timeout = std::max(m_Timeout, entry->timeout);
    if (!entry->ignoreAuth) {
        const AccountManager& account = AccountManager::Instance();
        // Logged out is refused at once. Other states short of LOGIN are given time, since a login
        // may be in progress.
        if (account.Status() == LoginStatus::LOGOUT) {
            Fail(call, TOKEN_EXPIRE_ERROR, "not login");
            co_return;
        }
        // The wait is counted in frames, so it lasts longer when the game runs below its target
        // rate. At 60 frames per second and a timeout of 10 the limit is 600, and the loop yields
        // at most 601 times.
        const int stopFrames = Engine::Time::TargetFrameRate() * timeout;
        int frames = 0;
        while (account.Status() != LoginStatus::LOGIN && frames <= stopFrames) {
            ++frames;
            co_yield Engine::Wait::Frame();
        }
        if (account.Status() != LoginStatus::LOGIN) {
            Fail(call, HTTP_TIMEOUT_ERROR, "timeout wating for login lock");
            co_return;
        }
        // The wait may have ended with the login of a different player, for whom this body wasn't
        // encoded.
        if (IsOfAnotherPlayer(*call)) {
            Fail(call, TOKEN_EXPIRE_ERROR, "not login");
            co_return;
        }
    }
    // Read after the wait, because the login may just have supplied it. It stays in the call so
    // that TellAccount can later compare it with the current one.
    call->Token = AccountManager::Instance().Token();
    Engine::Pending<Engine::HttpResult> sent;
    try {
        sent = Engine::HttpSend(Prepare(*call, *entry, timeout));
    } catch (const std::exception& error) {  // a header with invalid characters
        Fail(call, UNKNOWN_ERROR, error.what());
        co_return;
    }
    co_yield Engine::Wait::For(sent);
    Take(call, sent.Value());
}

Engine::HttpRequest APIManager::Prepare(const ServerCall& call, const APIEntry& entry, int timeout) const {
    Engine::HttpRequest request;
    request.Method = "POST";
    request.Url = m_Host + entry.uri;
    request.ConnectSeconds = ConnectSeconds;
    // Covers the HTTP exchange alone. The wait for the login came before, so a call with a timeout
    // of 20 can take about 40 seconds in all.
    request.TotalSeconds = float(timeout);
    request.KeepAlive = false;  // when a server answers twice, the next request would get the second reply
    for (const auto& [name, value] : ClientFacts()) request.SetHeader(name, value);
    request.SetHeader("content-type", "application/octet-stream");
    request.SetHeader("x-method", entry.method);
    if (!call.Token.empty()) request.SetHeader("x-token", call.Token);
    // One decision serves both the header and the body. If they disagreed, the server would
    // misread the message.
    const bool isPacked = IsPacked(call, entry);
    if (isPacked) request.SetHeader("x-gzip", "1");
    request.Body = Wrapped(call.Body, isPacked);
    return request;
}

void APIManager::Take(const std::shared_ptr<ServerCall>& call, const Engine::HttpResult& result) {
    using enum Engine::HttpState;
    switch (result.State) {
        case Aborted:
            return Fail(call, HTTP_ERROR, "http request aborted");
        case ConnectTimedOut:
        case TimedOut:
            return Fail(call, HTTP_TIMEOUT_ERROR, "http request timeout");
        case Finished:
            break;
        default:
            return Fail(call, UNKNOWN_ERROR,
                        result.Failure.empty() ? "http request error withou exception" : result.Failure);
    }
    // A status of 0 is no HTTP status, so it gets its own text before the general check would
    // report it as "0".
    if (result.Reply.Status == 0) return Fail(call, HTTP_ERROR, "empty response");
    if (!result.Reply.Success()) return Fail(call, HTTP_ERROR, std::to_string(result.Reply.Status));
    try {
        Decode(call, result.Reply);
    } catch (...) {
        // Reached when the body can't be decrypted, unpacked or parsed. The caller gets an error
        // with the reason instead of waiting for a result that never comes.
        Fail(call, UNKNOWN_ERROR, Engine::Describe(std::current_exception()));
        BIManager::Instance().SendException(std::current_exception(), 0, call->Name);
    }
}

void APIManager::Decode(const std::shared_ptr<ServerCall>& call, const Engine::HttpReply& reply) {
    // Decoded before the code is looked at, because an error can carry a message too. An
    // unreadable body therefore ends as UNKNOWN_ERROR, whatever x-errno says. For the reply's
    // x-gzip header its presence counts, not its value.
    OwnedMessage message = Unwrapped(ReplyName(call->Name), reply.Body, !reply.Header("x-gzip").empty());
    const int code = ResultCode(reply);
    if (code <= SUCCESS) return Succeed(call, std::move(message));  // negative codes aren't errors
    const std::vector<std::string> texts = reply.Header("x-errmsg");
    // The account learns of a refused token now, before the listener hears of the error in a later
    // delivery.
    TellAccount(*call, code);
    Fail(call, code, texts.empty() ? "Unknow" : texts.front(), std::move(message));
}

}  // namespace Halvexkit::Network::API
