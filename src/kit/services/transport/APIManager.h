#pragma once

#include <concepts>
#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <type_traits>

#include "engine/loop/Routine.h"
#include "engine/net/SocketPacket.h"
#include "kit/protocol/Messages.h"
#include "kit/runtime/Manager.h"
#include "kit/services/transport/ServerCall.h"

namespace Ashvane::Engine {

enum class Network;
struct HttpReply;
struct HttpRequest;
struct HttpResult;
class SocketClient;

}  // namespace Ashvane::Engine

namespace Halvexkit::Network::API {

// The kit's way to the game's server. Main thread only.
class APIManager : public Manager<APIManager> {
public:
    APIManager();
    ~APIManager() override;

    // Sends a request, `CGetProfile`, whose reply is `SGetProfile`. One of the two hears of it once, in a later frame;
    // the error's message is none when the server sent none. Nothing is tried again. Sources that call this include the
    // messages' generated headers:
    //
    //     APIManager::Instance().Send<CHeartBeat, SHeartBeat>({}, Engine::Bind<&APIManager::OnHeartBeat>(*this), {});
    template <class Request, class Reply>
        requires(!std::same_as<Reply, Protocol::Message>)
    void Send(const Request& request, std::type_identity_t<Engine::Listener<const Reply&>> onResponse,
              std::type_identity_t<Engine::Listener<Protocol::ErrorCode, const std::string&, const Reply*>> onError) {
        auto call = std::make_shared<ServerCall>();
        call->OnResponse = Engine::BindClosure<const Protocol::Message&>(
            onResponse.Receiver(),
            [onResponse](const Protocol::Message& reply) { onResponse(static_cast<const Reply&>(reply)); });
        call->OnError = Engine::BindClosure<Protocol::ErrorCode, const std::string&, const Protocol::Message*>(
            onError.Receiver(),
            [onError](Protocol::ErrorCode code, const std::string& text, const Protocol::Message* reply) {
                onError(code, text, static_cast<const Reply*>(reply));
            });
        Start(std::move(call), request, Protocol::TypeName(Reply::default_instance()));
    }

    // For a caller who doesn't name the reply's type, `Send<CGetProfile, Protocol::Message>`: it is the request's own.
    template <class Request, std::same_as<Protocol::Message> Reply>
    [[deprecated("name the type of the reply")]]
    void Send(const Request& request, std::type_identity_t<Engine::Listener<const Reply&>> onResponse,
              std::type_identity_t<Engine::Listener<Protocol::ErrorCode, const std::string&, const Reply*>> onError) {
        WarnOfUntypedReply();
        auto call = std::make_shared<ServerCall>();
        call->OnResponse = std::move(onResponse);
        call->OnError = std::move(onError);
        Start(std::move(call), request, Protocol::ReplyName(Protocol::TypeName(request)));
    }
    // The same for both types. It always goes over HTTP.
    [[deprecated("name the types of the request and the reply")]]
    void Send(const Protocol::Message& request, Engine::Listener<const Protocol::Message&> onResponse,
              Engine::Listener<Protocol::ErrorCode, const std::string&, const Protocol::Message*> onError);

    bool Inited() const { return m_Inited; }          // it knows its server
    bool HasNetwork() const { return m_HasNetwork; }  // as of the last heartbeat
    Engine::Network GetNetworkStatus() const { return m_NetworkStatus; }

    void HeartBeat();
    std::uint64_t GetServerTime() const;  // UTC milliseconds; stands still from 2 hours after the last heartbeat on
    std::uint64_t GetLastSyncServerTime() const { return m_LastSyncServerTime; }

    // The login, which AccountManager keeps.
    bool HasLogin() const;
    LoginStatus loginStatus() const;
    void Clear();  // forgets it

    // The standing connection, a Socket.IO channel: where the settings allow it, requests but for the login go over it,
    // and the server can say something by itself. Once asked for it is kept up.
    void InitWebsocket();
    void CloseWebsocket();  // and opens it anew, with the login's present token
    bool WebsocketConnted() const;
    // Who hears of a message that the server sends by itself: one for each type.
    template <class T> void OnPush(Engine::Listener<const T&> callback) {
        Listen(Protocol::TypeName(T::default_instance()),
               Engine::BindClosure<const Protocol::Message&>(
                   callback.Receiver(),
                   [callback](const Protocol::Message& message) { callback(static_cast<const T&>(message)); }));
    }

    static std::string gzip(std::string_view bytes);
    static std::string gunzip(std::string_view bytes);  // throws for a broken or an endless stream

protected:
    void InitImmediately() override;
    void OnFrame() override;

private:
    struct Result {
        std::shared_ptr<ServerCall> Call;
        Protocol::OwnedMessage Message;  // may be none for an error
        Protocol::ErrorCode Code{};
        std::string Text;
    };

    void ReadSettings();
    void LookForNetwork();
    static void WarnOfUntypedReply();
    void Start(std::shared_ptr<ServerCall> call, const Protocol::Message& request, const std::string& replyType);
    Engine::Routine SendOverHttp(std::shared_ptr<ServerCall> call);
    Engine::HttpRequest Prepare(const ServerCall& call, const APIEntry& entry, int timeout) const;
    void Take(const std::shared_ptr<ServerCall>& call, const Engine::HttpResult& result);
    void Decode(const std::shared_ptr<ServerCall>& call, const Engine::HttpReply& reply);

    // How messages travel: enciphered, and packed when they are large and may be. Unwrapping throws for what can't be
    // read.
    static bool IsPacked(const ServerCall& call, const APIEntry& entry);
    std::string Wrapped(const std::string& message, bool isPacked) const;
    Protocol::OwnedMessage Unwrapped(const std::string& type, const std::string& bytes, bool isPacked) const;

    void Listen(const std::string& type, Engine::Listener<const Protocol::Message&> callback);
    void KeepWebsocket(float delta);
    void OnSocketConnected();
    void OnSocketDisconnected();
    void OnSocketFailed(const std::string& why);
    void OnSocketEvent(const std::string& name, const Engine::SocketValues& values);
    void TakePush(const std::string& type, const std::string& body);
    Engine::Routine SendOverSocket(std::shared_ptr<ServerCall> call);
    void Acknowledge(const std::shared_ptr<ServerCall>& call, const Engine::SocketValues& values);

    static void TellAccount(const ServerCall& call, int code);
    void Succeed(const std::shared_ptr<ServerCall>& call, Protocol::OwnedMessage reply);
    void Fail(const std::shared_ptr<ServerCall>& call, int code, std::string text, Protocol::OwnedMessage reply = {});
    void DeliverOne(std::deque<Result>& results, bool success);

    void OnHeartBeat(const Protocol::SHeartBeat& reply);
    void OnNoHeartBeat(Protocol::ErrorCode code, const std::string& text, const Protocol::SHeartBeat*);

    bool m_Inited = false;
    std::string m_Host, m_Secret;
    int m_Timeout = 0;  // seconds
    bool m_HasNetwork = false;
    Engine::Network m_NetworkStatus{};
    float m_HeartBeatTimer = 0;
    std::int64_t m_ServerTimeOffset = 0;  // milliseconds: server minus device
    std::uint64_t m_LastSyncServerTime = 0, m_LastSyncLocalTime = 0;
    std::deque<Result> m_Pushes, m_Responses, m_Errors;  // one of each is delivered in a frame

    std::unique_ptr<Engine::SocketClient> m_Socket;
    bool m_SocketWanted = false;
    float m_SocketTimer = 0;  // game time since it was last opened
    std::map<std::string, Engine::Listener<const Protocol::Message&>, std::less<>> m_PushCallbacks;
};

}  // namespace Halvexkit::Network::API
