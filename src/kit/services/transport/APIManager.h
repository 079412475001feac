#pragma once

#include <concepts>
#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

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

// The kit's connection to the game's server. Main thread only.
class APIManager : public Manager<APIManager> {
public:
    APIManager();
    ~APIManager() override;

    // Sends a request, for example `CGetProfile`, whose reply is `SGetProfile`. One of the two listeners is called
    // once, in a later frame. The error's message is none when the server has sent none. Failed requests aren't
    // repeated. A request fails when another player logs in before its reply has arrived. Sources that call this
    // include the messages' generated headers:
    //
    //     APIManager::Instance().Send<CHeartBeat, SHeartBeat>({}, Engine::Bind<&APIManager::OnHeartBeat>(*this), {});
    template <class Request, class Reply>
        requires(!std::same_as<Reply, Protocol::Message>)
    void Send(const Request& request, std::type_identity_t<Engine::Listener<const Reply&>> onResponse,
              std::type_identity_t<Engine::Listener<Protocol::ErrorCode, const std::string&, const Reply*>> onError) {
        auto call = std::make_shared<ServerCall>();
        call->OnResponse = Engine::BindClosure(onResponse.Receiver(), [onResponse](const Protocol::Message& reply) {
            onResponse(static_cast<const Reply&>(reply));
        });
        call->OnError = Engine::BindClosure(
            onError.Receiver(),
            [onError](Protocol::ErrorCode code, const std::string& text, const Protocol::Message* reply) {
                onError(code, text, static_cast<const Reply*>(reply));
            });
        Start(std::move(call), request, Protocol::TypeName(Reply::default_instance()));
    }

    // For callers that don't name the reply's type, as in `Send<CGetProfile, Protocol::Message>`. The type is found by
    // the request's name.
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
    // For callers that name neither type. Always uses HTTP.
    [[deprecated("name the types of the request and the reply")]]
    void Send(const Protocol::Message& request, Engine::Listener<const Protocol::Message&> onResponse,
              Engine::Listener<Protocol::ErrorCode, const std::string&, const Protocol::Message*> onError);

    bool Inited() const { return m_Inited; }          // the settings have been read
    bool HasNetwork() const { return m_HasNetwork; }  // updated every 30 seconds
    Engine::Network GetNetworkStatus() const { return m_NetworkStatus; }

    void HeartBeat();
    std::uint64_t GetServerTime() const;  // UTC milliseconds; the time of the last heartbeat once that is 2 hours old
    std::uint64_t GetLastSyncServerTime() const { return m_LastSyncServerTime; }

    // Shortcuts to AccountManager.
    bool HasLogin() const;
    LoginStatus loginStatus() const;
    void Clear();  // forgets the login

    // The Socket.IO connection. Where the settings allow it, all requests except for the login use it, and the server
    // can push messages. After the first call the connection is reopened whenever it is lost.
    void InitWebsocket();
    void CloseWebsocket();  // closes the connection; while there is a login, opens it again with its token
    bool WebsocketConnted() const;
    // Sets the listener for a message that the server pushes. There is one listener for each type.
    template <class T> void OnPush(Engine::Listener<const T&> callback) {
        Listen(Protocol::TypeName(T::default_instance()),
               Engine::BindClosure(callback.Receiver(), [callback](const Protocol::Message& message) {
                   callback(static_cast<const T&>(message));
               }));
    }

    static std::string gzip(std::string_view bytes);
    static std::string gunzip(std::string_view bytes);  // throws for damaged data, and above 64 MB

protected:
    void InitImmediately() override;
    void OnFrame() override;

private:
    struct Result {
        std::shared_ptr<ServerCall> Call;
        Protocol::OwnedMessage Message;  // may be none after an error
        Protocol::ErrorCode Code{};
        std::string Text;
    };

    void ReadSettings();
    void LookForNetwork();
    static void WarnOfUntypedReply();
    void Start(std::shared_ptr<ServerCall> call, const Protocol::Message& request, const std::string& replyType);
    static std::uint64_t PlayerOf(const std::string& message);  // see `ServerCall::Player`
    static bool IsOfAnotherPlayer(const ServerCall& call);
    Engine::Routine SendOverHttp(std::shared_ptr<ServerCall> call);
    Engine::HttpRequest Prepare(const ServerCall& call, const APIEntry& entry, int timeout) const;
    void Take(const std::shared_ptr<ServerCall>& call, const Engine::HttpResult& result);
    void Decode(const std::shared_ptr<ServerCall>& call, const Engine::HttpReply& reply);

    // What each request and the Socket.IO channel tell the server about this client: names of headers and their values.
    static std::vector<std::pair<std::string, std::string>> ClientFacts();

    // Messages are encrypted; large ones are compressed first, if the route allows it. `Unwrapped` throws when the
    // message can't be read.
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
    std::deque<Result> m_Pushes, m_Responses, m_Errors;  // one result of each kind is delivered per frame

    std::unique_ptr<Engine::SocketClient> m_Socket;
    bool m_SocketWanted = false;
    float m_SocketTimer = 0;  // game time since the connection was last opened
    std::map<std::string, Engine::Listener<const Protocol::Message&>, std::less<>> m_PushCallbacks;
};

}  // namespace Halvexkit::Network::API
