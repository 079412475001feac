#include "engine/net/SocketClient.h"

#include "engine/base/Guard.h"
#include "engine/base/Ref.h"
#include "engine/net/HttpTransport.h"
#include "engine/net/SocketExchange.h"
#include "engine/net/UrlRules.h"

namespace Ashvane::Engine {

namespace {

std::string WithQuery(std::string url, const std::vector<std::pair<std::string, std::string>>& query) {
    url += "?EIO=4&transport=websocket";
    for (const auto& [name, value] : query) url += "&" + PercentEncoded(name) + "=" + PercentEncoded(value);
    return url;
}

}  // namespace

SocketClient::SocketClient(std::string url, std::vector<std::pair<std::string, std::string>> query)
    : m_Url(WithQuery(std::move(url), query)) {}

SocketClient::~SocketClient() { Close(); }

void SocketClient::Open() {
    Close();
    m_Exchange = std::make_shared<SocketExchange>(m_Url, Bind<&SocketClient::Hear>(*this));
    HttpTransport::Current().Connect(m_Exchange);
}

void SocketClient::Close() {
    if (m_Exchange != nullptr) std::exchange(m_Exchange, nullptr)->GiveUp();
    m_IsOpen = false;
    m_Unanswered.clear();
}

void SocketClient::Emit(std::string event, SocketValues values, Listener<const SocketValues&> acknowledged) {
    if (!m_IsOpen) return;
    SocketPacket packet{.Event = std::move(event), .Values = std::move(values)};
    if (acknowledged) {
        packet.Number = ++m_LastNumber;
        m_Unanswered[m_LastNumber] = std::move(acknowledged);
    }
    m_Exchange->Send(std::move(packet));
}

// Any handler may close, reopen or destroy this client.
void SocketClient::Hear() {
    const Ref<SocketClient> self = this;
    const std::shared_ptr<SocketExchange> exchange = m_Exchange;
    if (exchange == nullptr) return;
    const auto goesOn = [&] { return self && m_Exchange == exchange; };
    const SocketExchange::News news = exchange->Take();
    if (news.Opened) {
        m_IsOpen = true;
        Guard::Run([&] { Connected.Raise(); });
    }
    for (const SocketPacket& packet : news.Packets) {
        if (goesOn()) Guard::Run([&] { Handle(packet); });
    }
    if (news.Ended && goesOn()) HearEnd(news.Reason);
}

void SocketClient::Handle(const SocketPacket& packet) {
    if (packet.Type == SocketPacket::Kind::Event) return Received.Raise(packet.Event, packet.Values);
    if (packet.Type != SocketPacket::Kind::Acknowledgement) return;
    const auto unanswered = m_Unanswered.extract(packet.Number.value_or(0));
    if (unanswered) unanswered.mapped()(packet.Values);
}

void SocketClient::HearEnd(const std::string& reason) {
    const bool wasOpen = m_IsOpen;
    Close();
    if (wasOpen) {
        Disconnected.Raise();
    } else {
        Failed.Raise(reason);
    }
}

}  // namespace Ashvane::Engine
