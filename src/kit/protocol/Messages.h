#pragma once

#include <cstddef>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>

#include "kit/protocol/Fwd.h"

// Functions for messages of any type. The fields of a type are declared in its generated header, which only sources
// include: "kit/protocol/schema/account.pb.h" for CLogin.
namespace Halvexkit::Network::API::Protocol {

struct MessageDeleter {
    void operator()(Message* message) const;
};
using OwnedMessage = std::unique_ptr<Message, MessageDeleter>;

// Types are named without their package.
std::string TypeName(const Message& message);  // "CLogin"
// "CLogin" -> "SLogin"; empty when `request` isn't the name of a request.
std::string ReplyName(std::string_view request);
OwnedMessage NewMessage(std::string_view type);  // nullptr for an unknown type
OwnedMessage Clone(const Message& message);

// Equal messages give equal bytes. Invalid UTF-8, such as in a device name, is replaced, since the receiver couldn't
// parse the message otherwise.
std::string Encode(const Message& message);

// nullptr, std::nullopt or false when the bytes aren't a complete message of this type.
OwnedMessage Parse(std::string_view type, std::string_view bytes);
[[nodiscard]] bool ParseInto(Message& message, std::string_view bytes);
template <class M> std::optional<M> Parse(std::string_view bytes) {
    std::optional<M> message(std::in_place);
    if (!ParseInto(*message, bytes)) message.reset();
    return message;
}

// These compare and hash the type and all values, including fields that this schema doesn't know.
bool Equal(const Message& one, const Message& other);
std::size_t Hash(const Message& message);

// Sets the field that holds messages of this type. In a oneof, it replaces the member that was set. False when there is
// no such field.
[[nodiscard]] bool SetField(Message& message, const Message& value);

// Returns the same notice for every message: protobuf's debug text would write passwords and tokens into the log.
std::string ToString(const Message& message);

// The enumerator's name in logs, headers, analytics and stored keys: PLATFORM_GOOGLE is "Google". A number without an
// enumerator is written in decimal.
std::string CodeName(const std::type_info& enumeration, int number);
template <class E>
    requires std::is_enum_v<E>
std::string CodeName(E value) {
    return CodeName(typeid(E), static_cast<int>(value));
}

}  // namespace Halvexkit::Network::API::Protocol
