#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

// Builds the bytes of a file: numbers are little-endian, texts are copied.
class Bytes {
public:
    template <class T>
        requires std::is_arithmetic_v<T>
    Bytes& Put(T number) {
        m_Text.append(reinterpret_cast<const char*>(&number), sizeof number);
        return *this;
    }
    Bytes& Put(std::string_view text) {
        m_Text += text;
        return *this;
    }
    Bytes& Sized(std::string_view text) { return Put(std::uint32_t(text.size())).Put(text); }

    // A field of a table's row: type, index in the row, value.
    template <class T> Bytes& Field(std::uint32_t type, std::uint32_t index, const T& value) {
        Put(type << 16 | index);
        if constexpr (std::is_arithmetic_v<T>) {
            return Put(value);
        } else {
            return Sized(value);
        }
    }

    Bytes& Cut(std::size_t bytes) {  // removes bytes from the end
        m_Text.resize(m_Text.size() - bytes);
        return *this;
    }

    operator const std::string&() const { return m_Text; }
    operator std::string_view() const { return m_Text; }

private:
    std::string m_Text;
};
