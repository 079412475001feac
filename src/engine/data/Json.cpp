/*
 * Stores a JSON value in a variant and reads it leniently: asking for a member, an item or a
 * number that isn't there yields null, an empty result or 0 instead of an error. Set and Add are
 * stricter and accept only null or their own kind of container. Failed lookups share one null
 * value, so a chain such as a["b"]["c"] works when b is missing. Integers are stored as int64
 * whenever they fit, and the number accessors and the comparison rely on that.
 */
#include "engine/data/Json.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <utility>

#include "engine/data/JsonSource.h"

namespace Ashvane::Engine {

namespace {

const Json& None() {
    // Failed lookups return a reference to this value, so it must outlive the call.
    static const Json none;
    return none;
}

// The double with the same shortest decimal text as the float: 0.1f becomes 0.1, not 0.10000000149011612.
double AsWritten(float value) {
    if (!std::isfinite(value)) return value;
    char text[32];
    const auto end = std::to_chars(std::begin(text), std::end(text), value).ptr;
    double written = 0;
    std::from_chars(text, end, written);
    return written;
}

template <class T> std::optional<T> WholeNumber(double value) {
    // The largest integers have no exact double, so compare with 2^63 and 2^64, the first values that don't fit.
    const double end = std::ldexp(1.0, std::numeric_limits<T>::digits);
    // For int64, digits is 63 and the range runs from -2^63 up to but not including 2^63; for
    // uint64 it is 0 up to 2^64.
    const double begin = std::is_signed_v<T> ? -end : 0;
    // NaN fails the comparisons, so the negated test rejects it too; 3.5 is rejected because it
    // differs from 3. The range must be checked before the cast, which is undefined for values
    // that don't fit.
    if (!(value >= begin && value < end) || value != std::trunc(value)) return std::nullopt;
    return static_cast<T>(value);
}

}  // namespace

Json::Json() = default;
Json::Json(std::nullptr_t) {}
Json::Json(float value) : m_Value(AsWritten(value)) {}
Json::Json(double value) : m_Value(value) {}
Json::Json(std::string value) : m_Value(std::move(value)) {}
Json::Json(std::string_view value) : m_Value(std::string(value)) {}
Json::Json(const char* value) : m_Value(std::string(value)) {}
Json::Json(const Json&) = default;
Json::Json(Json&&) noexcept = default;
Json& Json::operator=(const Json&) = default;
Json& Json::operator=(Json&&) noexcept = default;
Json::~Json() = default;

Json Json::Array(std::vector<Json> items) {
    Json array;
    array.m_Value = std::move(items);
    return array;
}

Json Json::Object(std::vector<Member> members) {
    Json object;
    object.m_Value = std::move(members);
    return object;
}

void Json::Assign(bool value) { m_Value = value; }
void Json::Assign(std::int64_t value) { m_Value = value; }
void Json::Assign(std::uint64_t value) {
    // One form for each whole number makes Json(5u) equal to Json(5), since the comparison also
    // looks at the stored type.
    if (std::in_range<std::int64_t>(value)) {
        m_Value = static_cast<std::int64_t>(value);
    } else {
        m_Value = value;
    }
}

std::size_t Json::Size() const { return IsObject() ? Members().size() : Items().size(); }

std::span<const Json> Json::Items() const {
    const auto* items = std::get_if<std::vector<Json>>(&m_Value);
    return items != nullptr ? std::span(*items) : std::span<const Json>();
}

std::span<const Json::Member> Json::Members() const {
    const auto* members = std::get_if<std::vector<Member>>(&m_Value);
    return members != nullptr ? std::span(*members) : std::span<const Member>();
}

bool Json::Has(std::string_view member) const {
    return std::ranges::find(Members(), member, &Member::Name) != Members().end();
}

const Json& Json::operator[](std::string_view member) const {
    const auto found = std::ranges::find(Members(), member, &Member::Name);
    return found != Members().end() ? found->Value : None();
}

const Json& Json::At(std::size_t index) const { return index < Items().size() ? Items()[index] : None(); }

void Json::Set(std::string member, Json value) {
    if (IsNull()) m_Value = std::vector<Member>();
    // Throws std::bad_variant_access when the value is neither null nor an object.
    auto& members = std::get<std::vector<Member>>(m_Value);
    const auto found = std::ranges::find(members, member, &Member::Name);
    if (found != members.end()) {
        found->Value = std::move(value);
    } else {
        // Growing the vector may move its members, so references from earlier lookups must not be
        // used after this.
        members.push_back({std::move(member), std::move(value)});
    }
}

void Json::Add(Json value) {
    if (IsNull()) m_Value = std::vector<Json>();
    // Throws std::bad_variant_access for anything but null or an array, and may move the items as
    // Set does.
    std::get<std::vector<Json>>(m_Value).push_back(std::move(value));
}

bool Json::Truth() const { return IsBool() && std::get<bool>(m_Value); }

double Json::Number() const {
    if (const auto* number = std::get_if<double>(&m_Value)) return *number;
    // Above 2^53 the nearest double can differ from the integer; Signed and Unsigned give it
    // exactly.
    if (const auto* number = std::get_if<std::int64_t>(&m_Value)) return static_cast<double>(*number);
    if (const auto* number = std::get_if<std::uint64_t>(&m_Value)) return static_cast<double>(*number);
    return 0;
}

std::optional<std::int64_t> Json::Signed() const {
    if (const auto* number = std::get_if<std::int64_t>(&m_Value)) return *number;
    if (const auto* number = std::get_if<double>(&m_Value)) return WholeNumber<std::int64_t>(*number);
    // A stored uint64 also ends here, because it is above the range of int64.
    return std::nullopt;
}

std::optional<std::uint64_t> Json::Unsigned() const {
    if (const auto* number = std::get_if<std::uint64_t>(&m_Value)) return *number;
    if (const auto* number = std::get_if<double>(&m_Value)) return WholeNumber<std::uint64_t>(*number);
    const auto* number = std::get_if<std::int64_t>(&m_Value);
    // Whole numbers up to 2^63 - 1 are stored as int64, so 5 is found here, while -5 gives none.
    return number != nullptr && *number >= 0 ? std::optional<std::uint64_t>(*number) : std::nullopt;
}

std::string Json::Where() const { return m_Source != nullptr ? m_Source->Where(m_Node) : std::string(); }

// 3 and 3.0 are different here, because variants that hold different types are unequal.
bool Json::operator==(const Json& other) const { return m_Value == other.m_Value; }

}  // namespace Ashvane::Engine
