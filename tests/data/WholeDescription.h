#pragma once

#include <gtest/gtest.h>

#include <string_view>

#include "engine/data/Describe.h"

// A field that is missing in a description, or in the wrong order, would shift the values of the others. So the
// described fields must fill the memory without a gap, also behind the last one.
template <class T> void ExpectWholeDescription(std::string_view name, std::size_t undescribedAtTheEnd = 0) {
    const auto alignUp = [](std::size_t at, std::size_t alignment) {
        return (at + alignment - 1) / alignment * alignment;
    };
    const T record;
    std::size_t end = 0;
    Ashvane::Engine::ForEachMember<T>([&]<class M>(std::string_view field, M T::* member) {
        const auto* const place = reinterpret_cast<const char*>(&(record.*member));
        const auto begin = std::size_t(place - reinterpret_cast<const char*>(&record));
        EXPECT_EQ(begin, alignUp(end, alignof(M))) << "before " << name << "." << field;
        end = begin + sizeof(M);
    });
    EXPECT_EQ(alignUp(end + undescribedAtTheEnd, alignof(T)), sizeof(T)) << "at the end of " << name;
}
