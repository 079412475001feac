#include "engine/net/SocketPacket.h"

#include <charconv>

#include "engine/base/Error.h"
#include "engine/data/Faults.h"
#include "engine/data/Json.h"

namespace Ashvane::Engine {

namespace {

// The kinds by their digits; 5 and 6 are an event and an acknowledgement with bytes.
constexpr int BinaryEvent = 5, BinaryAcknowledgement = 6;

std::size_t TakeNumber(std::string_view& text, std::size_t fallback) {
    std::size_t number = fallback;
    const auto [end, failure] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (failure == std::errc()) text.remove_prefix(std::size_t(end - text.data()));
    return number;
}

SocketValue ValueOf(const Json& value) {
    if (value.IsNull()) return nullptr;
    if (value.IsBool()) return value.Truth();
    if (const auto number = value.Signed()) return *number;
    if (value["_placeholder"].Truth()) return SocketBytes();
    return value.ValueText();
}

}  // namespace

std::vector<std::string> SocketPacket::Attachments() const {
    std::vector<std::string> all;
    for (const SocketValue& value : Values) {
        if (const auto* const bytes = std::get_if<SocketBytes>(&value)) all.push_back(bytes->Bytes);
    }
    return all;
}

std::string SocketPacket::Text() const {
    std::vector<Json> values;
    std::size_t attachments = 0;
    for (const SocketValue& value : Values) {
        values.push_back(std::visit(
            [&](const auto& held) {
                if constexpr (std::is_same_v<std::decay_t<decltype(held)>, SocketBytes>) {
                    return Json::Object({{"_placeholder", Json(true)}, {"num", Json(attachments++)}});
                } else {
                    return Json(held);
                }
            },
            value));
    }
    std::string text;
    if (attachments > 0) {
        text = std::to_string(What == Kind::Event ? BinaryEvent : BinaryAcknowledgement);
        text += std::to_string(attachments) + "-";
    } else {
        text = std::to_string(int(What));
    }
    if (Id >= 0) text += std::to_string(Id);
    return What == Kind::Event || What == Kind::Acknowledgement ? text + Json::Array(std::move(values)).Text() : text;
}

SocketPacket SocketPacket::Read(std::string_view text) {
    if (text.empty() || text[0] < '0' || text[0] > '6') throw Error("this is no Socket.IO packet");
    const int digit = text[0] - '0';
    text.remove_prefix(1);
    SocketPacket packet;
    packet.What = digit == BinaryEvent             ? Kind::Event
                  : digit == BinaryAcknowledgement ? Kind::Acknowledgement
                                                   : Kind(digit);
    if (packet.What != Kind::Event && packet.What != Kind::Acknowledgement) return packet;
    if (digit >= BinaryEvent) {
        packet.Awaited = TakeNumber(text, 0);
        if (!text.starts_with('-')) throw Error("a Socket.IO packet doesn't say how many bytes follow");
        text.remove_prefix(1);
    }
    if (!text.starts_with('[')) packet.Id = int(TakeNumber(text, 0));
    Faults faults{.OnlyWhere = true};
    const Json values = Json::Parse(text, "Socket.IO packet", faults);
    if (faults || !values.IsArray()) throw Error("the values of a Socket.IO packet can't be read");
    for (const Json& value : values.Items()) packet.Values.push_back(ValueOf(value));
    if (packet.Attachments().size() != packet.Awaited) throw Error("a Socket.IO packet has other bytes than it says");
    return packet;
}

void SocketPacket::Attach(std::string bytes) {
    std::size_t left = Awaited;
    for (auto value = Values.rbegin(); value != Values.rend(); ++value) {
        auto* const place = std::get_if<SocketBytes>(&*value);
        if (place == nullptr || --left > 0) continue;
        place->Bytes = std::move(bytes);
        --Awaited;
        return;
    }
}

}  // namespace Ashvane::Engine
