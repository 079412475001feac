/*
 * Serializes, parses, copies and compares messages through protobuf's base class, without naming a
 * generated type. Encoding, equality and hashing share one deterministic writer. Parsing by type
 * name creates an empty message first and then fills it in place.
 */
#include "kit/protocol/Messages.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/io/coded_stream.h>
#include <google/protobuf/io/zero_copy_stream_impl_lite.h>
#include <google/protobuf/message.h>

#include <functional>
#include <limits>

#include "kit/protocol/BrokenTexts.h"

namespace Halvexkit::Network::API::Protocol {

namespace {

std::string Write(const Message& message) {
    std::string bytes;
    {
        // The streams must be destroyed before `bytes` is returned: the coded stream writes
        // through a buffer, and the string gets its final length only when that stream is
        // destroyed.
        google::protobuf::io::StringOutputStream stream(&bytes);
        google::protobuf::io::CodedOutputStream output(&stream);
        output.SetSerializationDeterministic(true);  // writes maps in the order of their keys
        message.SerializeToCodedStream(&output);
    }
    return bytes;
}

}  // namespace

void MessageDeleter::operator()(Message* message) const { delete message; }

OwnedMessage Clone(const Message& message) {
    OwnedMessage copy(message.New());
    copy->CopyFrom(message);
    return copy;
}

std::string Encode(const Message& message) {
    // A message with sound texts is written without a copy. Otherwise a clone is mended, so the
    // caller's message stays as it is.
    if (!HasBrokenText(message)) return Write(message);
    const OwnedMessage mended = Clone(message);
    MendTexts(*mended);
    return Write(*mended);
}

OwnedMessage Parse(std::string_view type, std::string_view bytes) {
    OwnedMessage message = NewMessage(type);
    if (message && !ParseInto(*message, bytes)) message.reset();
    return message;
}

bool ParseInto(Message& message, std::string_view bytes) {
    // `ParseFromArray` takes the length as an `int`, so larger inputs are refused before the cast
    // could change their size.
    if (bytes.size() <= std::numeric_limits<int>::max() &&
        message.ParseFromArray(bytes.data(), static_cast<int>(bytes.size()))) {
        return true;
    }
    // A failed parse can leave some fields filled in. Clearing them means that the caller never
    // sees half a message.
    message.Clear();
    return false;
}

bool Equal(const Message& one, const Message& other) {
    // The types are compared first, since messages of different types can have the same bytes,
    // such as two empty ones.
    return one.GetDescriptor() == other.GetDescriptor() && Write(one) == Write(other);
}

std::size_t Hash(const Message& message) { return std::hash<std::string>()(Write(message)); }

std::string ToString(const Message&) { return "pb::JsonFormatter.ToDiagnosticString not supported on Native Platform"; }

}  // namespace Halvexkit::Network::API::Protocol
