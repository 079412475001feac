/*
 * Walks a described record at compile time and writes each member to the protobuf field of the
 * same name through the message's reflection. ToMessage and SetField call each other: a described
 * member or list element opens a sub-message and recurses into it. The C++ type of a member alone
 * chooses the setter, so the message has to declare a field of that name with a matching type.
 */
#pragma once

#include <google/protobuf/message.h>

#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/data/Describe.h"

namespace Measured {

template <class T> constexpr bool IsList = false;
template <class T> constexpr bool IsList<std::vector<T>> = true;

// Declared ahead of ToMessage because the call there may not find a later declaration: its
// argument types belong to other namespaces.
template <class T>
void SetField(google::protobuf::Message& message, const google::protobuf::FieldDescriptor* field, const T& value);

// Copies a described record into a protobuf message with the same fields.
template <class T> void ToMessage(const T& record, google::protobuf::Message& message) {
    Ashvane::Engine::ForEachMember<T>([&](std::string_view name, auto member) {
        SetField(message, message.GetDescriptor()->FindFieldByName(std::string(name)), record.*member);
    });
}

template <class T>
void SetField(google::protobuf::Message& message, const google::protobuf::FieldDescriptor* field, const T& value) {
    const google::protobuf::Reflection& set = *message.GetReflection();
    if constexpr (IsList<T>) {
        for (const auto& element : value) {
            using E = std::remove_cvref_t<decltype(element)>;
            if constexpr (Ashvane::Engine::IsDescribed<E>) {
                ToMessage(element, *set.AddMessage(&message, field));
            } else if constexpr (std::is_same_v<E, std::string_view>) {
                set.AddString(&message, field, std::string(element));
            } else if constexpr (std::is_same_v<E, float>) {
                set.AddFloat(&message, field, element);
            } else {
                // Integers and enums end up here, as in SetField's last branch.
                set.AddInt32(&message, field, static_cast<int>(element));
            }
        }
    } else if constexpr (Ashvane::Engine::IsDescribed<T>) {
        ToMessage(value, *set.MutableMessage(&message, field));
    } else if constexpr (requires { value.has_value(); }) {
        // An empty optional leaves the field as it is. A filled one goes round again with the
        // inner type, so an optional float ends at SetFloat.
        if (value) SetField(message, field, *value);
    } else if constexpr (std::is_same_v<T, std::string> || std::is_same_v<T, std::string_view>) {
        set.SetString(&message, field, std::string(value));
    } else if constexpr (std::is_same_v<T, float>) {
        set.SetFloat(&message, field, value);
    } else if constexpr (std::is_same_v<T, bool>) {
        set.SetBool(&message, field, value);
    } else if constexpr (std::is_same_v<T, std::int64_t>) {
        // Needs its own branch: the cast to int below would turn 4294967301 into 5.
        set.SetInt64(&message, field, value);
    } else {
        set.SetInt32(&message, field, static_cast<int>(value));
    }
}

}  // namespace Measured
