#pragma once

#include <utility>

#include "kit/services/profile/StorageBase.h"

namespace Halvexkit {

// A value of a profile record. Setting it to something new counts as a change of the profile.
template <class T, bool SaveNow, Author By> class StorageValue {
public:
    StorageValue() = default;
    StorageValue(const StorageValue&) = delete;
    StorageValue& operator=(const StorageValue&) = delete;

    const T& Get() const { return m_Value; }
    operator const T&() const { return m_Value; }
    StorageValue& operator=(T value) {
        if (m_Value == value) return *this;
        m_Value = std::move(value);
        CountStorageChange(By, SaveNow);
        return *this;
    }
    void FillWith(const T& text) {  // keeps a text that isn't empty
        if (m_Value.empty()) *this = text;
    }
    void Load(T value) { m_Value = std::move(value); }  // doesn't count as a change of the profile

private:
    T m_Value{};
};

template <class T> using Counted = StorageValue<T, false, Author::Player>;  // saved within a second
template <class T> using SavedNow = StorageValue<T, true, Author::Player>;  // saved in the next frame
template <class T> using Noted = StorageValue<T, false, Author::App>;  // the same for what the app writes by itself
template <class T> using NotedNow = StorageValue<T, true, Author::App>;

}  // namespace Halvexkit
