#include "engine/net/SocketLine.h"

#include <algorithm>
#include <chrono>
#include <utility>

#include "engine/base/Error.h"
#include "engine/data/Faults.h"
#include "engine/data/Json.h"
#include "engine/net/HttpCall.h"
#include "engine/net/SocketExchange.h"

namespace Ashvane::Engine {

namespace {

std::size_t SizeOf(const WebSocket::Message& message) { return sizeof message + message.Bytes.size(); }

}  // namespace

SocketLine::SocketLine(std::shared_ptr<SocketExchange> exchange, std::shared_ptr<WebSocket> socket)
    : m_Exchange(std::move(exchange)), m_Socket(std::move(socket)) {}

SocketLine::~SocketLine() { m_Exchange->WakeBy({}); }  // the exchange may outlive the thread that `wake` posts to

void SocketLine::Begin(const UrlParts& place) {
    m_Exchange->WakeBy([line = weak_from_this(), post = m_Socket->PostsWork()] {
        post([line] {
            if (const auto self = line.lock()) self->Wake();
        });
    });
    if (m_Exchange->GivenUp()) return;  // closed before it could be woken, so it would stay open
    m_Socket->Open(place, UserAgent(), Then(&SocketLine::Read));
}

WebSocket::Then SocketLine::Then(void (SocketLine::*step)()) {
    return [self = shared_from_this(), step](const std::string& failure) {
        if (self->m_Ended) return;
        failure.empty() ? (self.get()->*step)() : self->End(failure);
    };
}

void SocketLine::Read() {
    m_Socket->Read([self = shared_from_this()](const std::string& failure, const WebSocket::Message& message) {
        if (self->m_Ended) return;
        failure.empty() ? self->TakeMessage(message) : self->End(failure);
    });
}

void SocketLine::TakeMessage(const WebSocket::Message& message) {
    try {
        message.IsText ? TakeText(message.Bytes) : Deliver(m_Reader.ReadAttachment(message.Bytes));
    } catch (const Error& mistake) {
        return End(mistake.what());
    }
    if (!m_IsOpen) m_EarlyBytes += sizeof(SocketPacket) + message.Bytes.size();
    if (m_EarlyBytes > MostSocketBytes) End("the server sends too much before it accepts the connection");
    if (!m_Ended) Read();
}

// The first character is the Engine.IO message type. Type 4 contains a Socket.IO packet.
void SocketLine::TakeText(const std::string& message) {
    const char kind = message.empty() ? ' ' : message.front();
    const std::string rest = message.substr(message.empty() ? 0 : 1);
    if (kind == '0') Agree(rest);
    if (kind == '1') End("the server has closed the connection");
    if (kind == '2') Send({"3" + rest});  // answers a ping
    if (kind == '4') Deliver(m_Reader.Read(rest));
}

// Handles the server's greeting, which gives the interval of its pings. A longer silence counts as a lost connection.
void SocketLine::Agree(const std::string& terms) {
    Faults faults;
    const Json read = Json::Parse(terms, "a socket's greeting", faults);
    constexpr std::int64_t usual = 25'000, shortest = 1, longest = 3'600'000;
    const auto milliseconds = [&](const char* name) {
        return std::chrono::milliseconds(std::clamp(read[name].Signed().value_or(usual), shortest, longest));
    };
    m_Socket->WaitAtMost(milliseconds("pingInterval") + milliseconds("pingTimeout"));
    Send({"4" + Write({.Type = SocketPacket::Kind::Connect}).Text});
}

void SocketLine::Deliver(std::optional<SocketPacket> packet) {
    if (!packet) return;
    switch (packet->Type) {
        case SocketPacket::Kind::Connect:
            m_Exchange->Open();
            m_IsOpen = true;
            for (SocketPacket& early : std::exchange(m_Early, {})) m_Exchange->Receive(std::move(early));
            return;
        case SocketPacket::Kind::Disconnect:
            return End("the server has closed the connection");
        case SocketPacket::Kind::Refusal:
            return End("the server refuses: " + std::get<std::string>(packet->Values.at(0)));
        default:
            if (m_IsOpen) return m_Exchange->Receive(std::move(*packet));
            m_Early.push_back(std::move(*packet));
    }
}

void SocketLine::Wake() {
    if (m_Ended) return;
    for (const SocketPacket& packet : m_Exchange->TakeSent()) {
        SocketFrames frames = Write(packet);
        Send({"4" + std::move(frames.Text)});
        for (std::string& attachment : frames.Attachments) Send({std::move(attachment), false});
    }
    if (m_Exchange->GivenUp()) Leave();
}

void SocketLine::Send(WebSocket::Message message) {
    if (m_Ended) return;
    m_WaitingBytes += SizeOf(message);
    if (m_WaitingBytes > MostSocketBytes) return End("the server doesn't read what is sent to it");
    m_Messages.push_back(std::move(message));
    if (m_Messages.size() == 1) SendNext();
}

void SocketLine::SendNext() { m_Socket->Write(m_Messages.front(), Then(&SocketLine::Sent)); }

void SocketLine::Sent() {
    m_WaitingBytes -= SizeOf(m_Messages.front());
    m_Messages.pop_front();
    if (!m_Messages.empty()) return SendNext();
    if (m_Leaves) Hang();
}

void SocketLine::Leave() {
    if (std::exchange(m_Leaves, true)) return;
    if (m_Messages.empty()) Hang();
}

void SocketLine::Hang() {
    m_Ended = true;
    m_Socket->Close();
}

void SocketLine::End(std::string reason) {
    if (std::exchange(m_Ended, true)) return;
    m_Socket->Cut();
    m_Exchange->End(std::move(reason));
}

}  // namespace Ashvane::Engine
