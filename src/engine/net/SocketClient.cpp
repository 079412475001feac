#include "engine/net/SocketClient.h"

#include "engine/base/Error.h"
#include "engine/base/Ref.h"
#include "engine/loop/MainThread.h"
#include "engine/net/UrlRules.h"

namespace Ashvane::Engine {

namespace {

// What stands before each message of the layer below Socket.IO.
constexpr char Opened = '0', Closed = '1', Ping = '2', Pong = '3', Message = '4';

std::string Escaped(std::string_view text) {
    constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_.~";
    constexpr char digits[] = "0123456789ABCDEF";
    std::string escaped;
    for (const char c : text) {
        if (plain.find(c) != std::string_view::npos) {
            escaped += c;
        } else {
            escaped += {'%', digits[(c >> 4) & 15], digits[c & 15]};
        }
    }
    return escaped;
}

}  // namespace

SocketClient::SocketClient(std::string url, const std::vector<std::pair<std::string, std::string>>& query)
    : m_Url(std::move(url) + "?EIO=4&transport=websocket") {
    for (const auto& [name, value] : query) m_Url += "&" + Escaped(name) + "=" + Escaped(value);
}

void SocketClient::Open() {
    Close();
    const Ref<SocketClient> self(this);
    const auto post = [self, run = m_Run](auto act) {  // on the main thread, unless the connection is an old one
        MainThread::Post([self, run, act = std::move(act)]() mutable {
            if (SocketClient* const client = self.Get(); client != nullptr && client->m_Run == run) act(*client);
        });
    };
    const auto end = [post](const std::string& why) { post([why](SocketClient& client) { client.End(why); }); };
    if (const std::string refusal = WhyRefused(m_Url); !refusal.empty()) return end(refusal);
    m_Wire = std::make_unique<SocketWire>(
        m_Url,
        [post](SocketWire::Frame frame) {
            post([frame = std::move(frame)](SocketClient& client) mutable { client.Hear(std::move(frame)); });
        },
        end);
}

void SocketClient::Close() {
    ++m_Run;
    m_Wire.reset();
    m_IsOpen = false;
    m_Incomplete.reset();
    m_Awaited.clear();
}

void SocketClient::End(const std::string& why) {
    const bool wasOpen = m_IsOpen;
    Close();
    wasOpen ? Disconnected.Raise() : Failed.Raise(why);  // the last step: a listener may end this client
}

void SocketClient::Emit(const std::string& event, SocketValues values, Listener<const SocketValues&> acknowledged) {
    if (!m_IsOpen) return;
    SocketPacket packet;
    packet.Id = m_LastId++;
    packet.Values = std::move(values);
    packet.Values.insert(packet.Values.begin(), event);
    m_Awaited[packet.Id] = std::move(acknowledged);
    m_Wire->Send({Message + packet.Text(), true});
    for (std::string& bytes : packet.Attachments()) m_Wire->Send({std::move(bytes), false});
}

void SocketClient::Hear(SocketWire::Frame frame) {
    try {
        if (!frame.IsText) {
            if (!m_Incomplete) throw Error("bytes came that nobody awaits");
            m_Incomplete->Attach(std::move(frame.Bytes));
        } else if (frame.Bytes.starts_with(Opened)) {
            return m_Wire->Send({std::string{Message, '0'}, true});
        } else if (frame.Bytes.starts_with(Ping)) {
            return m_Wire->Send({Pong + frame.Bytes.substr(1), true});
        } else if (frame.Bytes.starts_with(Closed)) {
            return End("the server has closed the connection");
        } else if (frame.Bytes.starts_with(Message)) {
            m_Incomplete = SocketPacket::Read(std::string_view(frame.Bytes).substr(1));
        }
    } catch (const Error& error) {  // nothing that follows could be relied on
        return End(error.what());
    }
    if (!m_Incomplete || m_Incomplete->Awaited > 0) return;
    const SocketPacket packet = std::move(*m_Incomplete);
    m_Incomplete.reset();
    Handle(packet);
}

void SocketClient::Handle(const SocketPacket& packet) {
    switch (packet.What) {
        case SocketPacket::Kind::Connect:
            m_IsOpen = true;
            return Connected.Raise();
        case SocketPacket::Kind::Disconnect:
            return End("the server has disconnected this client");
        case SocketPacket::Kind::ConnectError:
            return End("the server refuses the connection");
        case SocketPacket::Kind::Acknowledgement:
            if (auto awaited = m_Awaited.extract(packet.Id)) awaited.mapped()(packet.Values);
            return;
        case SocketPacket::Kind::Event: {
            const auto* const name = packet.Values.empty() ? nullptr : std::get_if<std::string>(&packet.Values.front());
            if (name != nullptr) Received.Raise(*name, SocketValues(packet.Values.begin() + 1, packet.Values.end()));
        }
    }
}

}  // namespace Ashvane::Engine
