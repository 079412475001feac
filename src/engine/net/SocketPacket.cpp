#include "engine/net/SocketPacket.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <utility>

#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "engine/data/Faults.h"
#include "engine/data/Json.h"

namespace Ashvane::Engine {

namespace {

// The packet types of the protocol. An event or acknowledgement with attachments has a type 3 higher.
constexpr char ConnectMark = '0', DisconnectMark = '1', EventMark = '2', AnswerMark = '3', RefusalMark = '4';
constexpr char WithAttachments = 3;
constexpr std::string_view Placeholder = "_placeholder", PlaceholderNumber = "num";

Json AsJson(const SocketValue& value, std::vector<std::string>& attachments) {
    if (const auto* truth = std::get_if<bool>(&value)) return *truth;
    if (const auto* number = std::get_if<std::int64_t>(&value)) return *number;
    if (const auto* text = std::get_if<std::string>(&value)) return ValidUtf8(*text);
    const auto* const bytes = std::get_if<SocketBytes>(&value);
    if (bytes == nullptr) return {};
    Json place;
    place.Set(std::string(Placeholder), true);
    place.Set(std::string(PlaceholderNumber), std::int64_t(attachments.size()));
    attachments.push_back(bytes->Bytes);
    return place;
}

SocketValue AsValue(const Json& json) {
    if (json.IsNull()) return nullptr;
    if (json.IsBool()) return json.Truth();
    if (json.IsText()) return json.ValueText();
    if (const auto number = json.IsNumber() ? json.Signed() : std::nullopt) return *number;
    return json.Text();
}

// Removes a leading number from the text and returns it.
std::optional<std::int64_t> TakeNumber(std::string_view& text) {
    std::int64_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || number < 0) return std::nullopt;
    text.remove_prefix(std::size_t(end - text.data()));
    return number;
}

Json ReadPayload(std::string_view text) {
    if (text.empty()) return {};
    Faults faults{.OnlyWhere = true};  // no values in faults: messages may hold secrets
    Json payload = Json::Parse(text, "a socket's message", faults);
    if (faults) throw Error(faults.Text());
    return payload;
}

}  // namespace

SocketFrames Write(const SocketPacket& packet) {
    using Kind = SocketPacket::Kind;
    if (packet.Type == Kind::Connect) return {std::string(1, ConnectMark), {}};
    if (packet.Type == Kind::Disconnect) return {std::string(1, DisconnectMark), {}};
    SocketFrames frames;
    Json payload = Json::Array({});
    if (packet.Type == Kind::Event) payload.Add(ValidUtf8(packet.Event));
    for (const SocketValue& value : packet.Values) payload.Add(AsJson(value, frames.Attachments));
    const char kind = packet.Type == Kind::Event ? EventMark : AnswerMark;
    if (frames.Attachments.empty()) {
        frames.Text = kind;
    } else {
        frames.Text = fmt::format("{}{}-", char(kind + WithAttachments), frames.Attachments.size());
    }
    if (packet.Number) frames.Text += std::to_string(*packet.Number);
    frames.Text += payload.Text();
    return frames;
}

std::optional<SocketPacket> SocketPacketReader::Read(std::string_view text) {
    if (!m_Missing.empty()) throw Error("a socket's message came before the attachments of the last one");
    if (text.empty()) throw Error("a socket's message is empty");
    char kind = text.front();
    text.remove_prefix(1);
    m_Packet = {};
    m_AttachedBytes = 0;
    std::int64_t attachments = 0;
    if (kind == EventMark + WithAttachments || kind == AnswerMark + WithAttachments) {
        kind = char(kind - WithAttachments);
        attachments = TakeNumber(text).value_or(0);
        if (!text.starts_with('-')) throw Error("a socket's message doesn't say how many attachments it has");
        text.remove_prefix(1);
    }
    if (text.starts_with("/,")) text.remove_prefix(2);  // skips the explicit name of the root namespace
    m_Packet.Number = TakeNumber(text);
    const Json payload = ReadPayload(text);

    if (kind == ConnectMark) return SocketPacket{.Type = SocketPacket::Kind::Connect};
    if (kind == DisconnectMark) return SocketPacket{.Type = SocketPacket::Kind::Disconnect};
    if (kind == RefusalMark) {
        return SocketPacket{.Type = SocketPacket::Kind::Refusal, .Values = {payload["message"].ValueText()}};
    }
    if ((kind != EventMark && kind != AnswerMark) || !payload.IsArray()) throw Error("a socket's message isn't known");
    m_Packet.Type = kind == EventMark ? SocketPacket::Kind::Event : SocketPacket::Kind::Acknowledgement;
    std::span<const Json> items = payload.Items();
    if (kind == EventMark) {
        if (items.empty()) throw Error("a socket's event has no name");
        m_Packet.Event = items.front().ValueText();
        items = items.subspan(1);
    }
    std::vector<std::pair<std::int64_t, std::size_t>> places;  // number of the attachment, index of the value
    for (const Json& item : items) {
        if (attachments > 0 && item[Placeholder].Truth()) {
            places.emplace_back(item[PlaceholderNumber].Signed().value_or(-1), m_Packet.Values.size());
        }
        m_Packet.Values.push_back(AsValue(item));
    }
    std::ranges::sort(places, std::greater());
    if (std::int64_t(places.size()) != attachments) throw Error("a socket's message lacks places for its attachments");
    for (const auto& [attachment, place] : places) m_Missing.push_back(place);
    return Whole();
}

std::optional<SocketPacket> SocketPacketReader::ReadAttachment(std::string_view bytes) {
    if (m_Missing.empty()) throw Error("a socket's attachment belongs to no message");
    m_AttachedBytes += bytes.size();
    if (m_AttachedBytes > MostSocketBytes) throw Error("the attachments of a socket's message are too long");
    m_Packet.Values[m_Missing.back()] = SocketBytes{std::string(bytes)};
    m_Missing.pop_back();
    return Whole();
}

std::optional<SocketPacket> SocketPacketReader::Whole() {
    return m_Missing.empty() ? std::optional(std::move(m_Packet)) : std::nullopt;
}

}  // namespace Ashvane::Engine
