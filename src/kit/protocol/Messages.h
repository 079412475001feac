#pragma once

#include <cstddef>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>

#include "kit/protocol/Fwd.h"

// What can be done with a message whatever its type. The fields of one type stand in its generated header, which only
// sources include: "kit/protocol/schema/account.pb.h" for CLogin.
namespace Halvexkit::Network::API::Protocol {

struct MessageDeleter {
    void operator()(Message* message) const;
};
using OwnedMessage = std::unique_ptr<Message, MessageDeleter>;

// Types are known by their bare names.
std::string TypeName(const Message& message);     // "CLogin"
std::string ReplyName(std::string_view request);  // "CLogin" -> "SLogin"; empty when it isn't a request's name
OwnedMessage NewMessage(std::string_view type);   // none when there is no such type
OwnedMessage Clone(const Message& message);

// The same message gives the same bytes. Texts are made valid UTF-8 on the way: one broken text, a device name say,
// would otherwise keep whole messages from being read again.
std::string Encode(const Message& message);

// None when the bytes aren't such a message, and never a part of one.
OwnedMessage Parse(std::string_view type, std::string_view bytes);
[[nodiscard]] bool ParseInto(Message& message, std::string_view bytes);
template <class M> std::optional<M> Parse(std::string_view bytes) {
    std::optional<M> message(std::in_place);
    if (!ParseInto(*message, bytes)) message.reset();
    return message;
}

// By type and value; fields that this schema doesn't know count too.
bool Equal(const Message& one, const Message& other);
std::size_t Hash(const Message& message);

// Sets the field that holds messages of this type; as an arm of a one-of it replaces the arm that was set. False when
// there is no such field.
[[nodiscard]] bool SetField(Message& message, const Message& value);

// One notice for every message: their own debug text would print passwords and tokens into the log.
std::string ToString(const Message& message);

// How enumerators are written in logs, headers, analytics and stored keys: PLATFORM_GOOGLE is "Google". A number
// without an enumerator is written in decimal.
std::string CodeName(const std::type_info& enumeration, int number);
template <class E>
    requires std::is_enum_v<E>
std::string CodeName(E value) {
    return CodeName(typeid(E), static_cast<int>(value));
}

}  // namespace Halvexkit::Network::API::Protocol
