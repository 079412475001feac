#include "kit/protocol/BrokenTexts.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>

#include <string>

#include "engine/base/Text.h"

namespace Halvexkit::Network::API::Protocol {

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Reflection;

// Calls visit(field, index) for every text and every inner message, map entries included, until a call returns true.
template <class F> bool AnyValue(const Message& message, F&& visit) {
    const Reflection& reflection = *message.GetReflection();
    for (int i = 0; i != message.GetDescriptor()->field_count(); ++i) {
        const FieldDescriptor* field = message.GetDescriptor()->field(i);
        if (field->type() != FieldDescriptor::TYPE_STRING && field->type() != FieldDescriptor::TYPE_MESSAGE) continue;
        const int count =
            field->is_repeated() ? reflection.FieldSize(message, field) : reflection.HasField(message, field);
        for (int index = 0; index != count; ++index) {
            if (visit(field, index)) return true;
        }
    }
    return false;
}

const Message& InnerMessage(const Message& message, const FieldDescriptor* field, int index) {
    const Reflection& reflection = *message.GetReflection();
    return field->is_repeated() ? reflection.GetRepeatedMessage(message, field, index)
                                : reflection.GetMessage(message, field);
}

const std::string& Text(const Message& message, const FieldDescriptor* field, int index, std::string& scratch) {
    const Reflection& reflection = *message.GetReflection();
    return field->is_repeated() ? reflection.GetRepeatedStringReference(message, field, index, &scratch)
                                : reflection.GetStringReference(message, field, &scratch);
}

}  // namespace

bool HasBrokenText(const Message& message) {
    std::string scratch;
    return AnyValue(message, [&](const FieldDescriptor* field, int index) {
        if (field->type() == FieldDescriptor::TYPE_MESSAGE) return HasBrokenText(InnerMessage(message, field, index));
        // the same check that the parser makes
        return !google::protobuf::internal::IsStructurallyValidUTF8(Text(message, field, index, scratch));
    });
}

void MendTexts(Message& message) {
    const Reflection& reflection = *message.GetReflection();
    std::string scratch;
    AnyValue(message, [&](const FieldDescriptor* field, int index) {
        if (field->type() == FieldDescriptor::TYPE_MESSAGE) {
            MendTexts(field->is_repeated() ? *reflection.MutableRepeatedMessage(&message, field, index)
                                           : *reflection.MutableMessage(&message, field));
        } else {
            std::string mended = Ashvane::Engine::ValidUtf8(Text(message, field, index, scratch));
            if (field->is_repeated()) {
                reflection.SetRepeatedString(&message, field, index, std::move(mended));
            } else {
                reflection.SetString(&message, field, std::move(mended));
            }
        }
        return false;
    });
}

}  // namespace Halvexkit::Network::API::Protocol
