#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace Ashvane::Engine {

struct Faults;

// A tree of values that keeps the order of its members and knows where in which file each value stands.
// Whole numbers of 64 bits are exact; floats are written in the shortest form that reads back the same.
class Json {
public:
    struct Member;  // Name, Value

    Json();  // null
    Json(std::nullptr_t);
    template <std::same_as<bool> T> Json(T value) : Json() { Assign(value); }
    template <std::signed_integral T> Json(T value) : Json() { Assign(std::int64_t{value}); }
    template <std::unsigned_integral T>
        requires(!std::same_as<T, bool>)
    Json(T value) : Json() {
        Assign(std::uint64_t{value});
    }
    Json(float value);
    Json(double value);
    Json(std::string value);
    Json(std::string_view value);
    Json(const char* value);
    Json(const Json&);
    Json(Json&&) noexcept;
    Json& operator=(const Json&);
    Json& operator=(Json&&) noexcept;
    ~Json();
    static Json Array(std::vector<Json> items);
    static Json Object(std::vector<Member> members);  // the names must differ from each other

    // Malformed text gives null and one fault with line and column.
    static Json Parse(std::string_view text, std::string_view file, Faults& faults);
    std::string Text(int indent = -1) const;  // -1: one line without blanks

    bool IsObject() const { return std::holds_alternative<std::vector<Member>>(m_Value); }
    bool IsArray() const { return std::holds_alternative<std::vector<Json>>(m_Value); }
    bool IsNull() const { return std::holds_alternative<std::nullptr_t>(m_Value); }
    bool IsBool() const { return std::holds_alternative<bool>(m_Value); }
    bool IsText() const { return std::holds_alternative<std::string>(m_Value); }
    bool IsNumber() const { return !IsNull() && !IsBool() && !IsText() && !IsArray() && !IsObject(); }

    std::size_t Size() const;                 // of an array or object, else 0
    std::span<const Json> Items() const;      // none when it isn't an array
    std::span<const Member> Members() const;  // none when it isn't an object
    bool Has(std::string_view member) const;
    const Json& operator[](std::string_view member) const;  // a null value when there is no such member
    const Json& At(std::size_t index) const;                // the same
    // Replaces a member in its place or adds it at the end; a null value becomes an object.
    void Set(std::string member, Json value);
    void Add(Json value);  // a null value becomes an array

    bool Truth() const;                             // false for everything but true
    double Number() const;                          // 0 for everything but numbers
    std::optional<std::int64_t> Signed() const;     // none unless it is a whole number that fits; 3.0 is one
    std::optional<std::uint64_t> Unsigned() const;  // the same
    std::string ValueText() const;                  // text: itself; number: decimal; True/False; null: ""; else Text()

    std::string Where() const;  // "file: /path/inside"; "" for values that code made
    // The text has this member's name more than once; the last value counts.
    bool Repeated() const { return m_Repeated; }
    bool operator==(const Json& other) const;  // compares values and their order, not their place in a file

private:
    struct Source;  // remembers the file and the path of each value
    class Reader;
    class Writer;
    using Value = std::variant<std::nullptr_t, bool, std::int64_t, std::uint64_t, double, std::string,
                               std::vector<Json>, std::vector<Member>>;  // uint64: only above the range of int64

    void Assign(bool value);
    void Assign(std::int64_t value);
    void Assign(std::uint64_t value);

    Value m_Value;
    std::shared_ptr<const Source> m_Source;
    std::uint32_t m_Node = 0;  // index of this value's place in its Source
    bool m_Repeated = false;
};

struct Json::Member {
    std::string Name;
    Json Value;

    bool operator==(const Member&) const = default;
};

}  // namespace Ashvane::Engine
