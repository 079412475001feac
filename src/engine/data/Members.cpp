#include "engine/data/Members.h"

#include <fmt/format.h>

#include <algorithm>
#include <string>
#include <vector>

#include "engine/data/Plausible.h"
#include "engine/data/Values.h"

namespace Ashvane::Engine {

namespace {

bool SameLetters(std::string_view a, std::string_view b) {
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c; };
    return std::ranges::equal(a, b, {}, lower, lower);
}

const MemberToRead* FindMember(std::span<const MemberToRead> members, std::string_view name, Fit fit) {
    auto found = std::ranges::find(members, name, &MemberToRead::Name);
    if (found == members.end() && fit != Fit::Content)
        found =
            std::ranges::find_if(members, [&](const MemberToRead& member) { return SameLetters(member.Name, name); });
    return found != members.end() ? &*found : nullptr;
}

template <class T> std::vector<std::string_view> Names(std::span<const T> entries) {
    std::vector<std::string_view> names;
    for (const T& entry : entries) names.push_back(entry.Name);
    return names;
}

// Reads one enum value: a name, or a number as stored data has it.
std::optional<std::int64_t> ReadEnumValue(const Json& from, std::span<const EnumEntry> names, bool flags,
                                          Faults& faults, Fit fit) {
    const std::string text = from.ValueText();
    const auto named = std::ranges::find(names, text, &EnumEntry::Name);
    if (from.IsText() && named != names.end()) return named->Value;

    const auto number = from.IsText() ? WholeNumber<std::int64_t>(text) : from.Signed();
    std::int64_t allFlags = 0;
    for (const EnumEntry& entry : names) allFlags |= entry.Value;
    const auto isKnown = [&](std::int64_t value) {
        return flags ? (value & ~allFlags) == 0 : std::ranges::count(names, value, &EnumEntry::Value) > 0;
    };
    if (number && (fit != Fit::Content || isKnown(*number))) return number;
    faults.AddUnknown(from, fmt::format("{} is not among the names", from.IsArray() ? "a list" : from.Text()), text,
                      Names(names));
    return std::nullopt;
}

}  // namespace

void ReadMembers(const Json& from, std::span<const MemberToRead> members, Faults& faults, Fit fit, bool kind) {
    if (kind && from.IsText()) return;  // the entry is just a kind's name, without members
    if (!from.IsObject()) return AddWrongValue(from, "an object", faults);
    for (const auto& [name, value] : from.Members()) {
        if (kind && name == "kind") continue;
        if (fit == Fit::Content && value.Repeated()) faults.Add(value, "stands there more than once");
        const MemberToRead* const member = FindMember(members, name, fit);
        if (member == nullptr) {
            if (fit == Fit::Content) faults.AddUnknown(value, "unknown member", name, Names(members));
        } else if (fit != Fit::Merge || !value.IsNull()) {
            const std::size_t before = faults.Texts.size();
            member->Read(value, member->Member, faults, fit);
            if (fit == Fit::Content && faults.Texts.size() == before) CheckNumbers(name, value, faults);
        }
    }
}

Json WriteMembers(std::span<const MemberToWrite> members, bool withNulls, std::string_view kind) {
    std::vector<Json::Member> written;
    written.reserve(members.size() + 1);
    if (!kind.empty()) written.push_back({"kind", kind});
    for (const MemberToWrite& member : members) {
        Json value = member.Write(member.Member, withNulls);
        const bool mayLack = !withNulls || (member.IsOptional && !kind.empty());
        if (!mayLack || !value.IsNull()) written.push_back({std::string(member.Name), std::move(value)});
    }
    return Json::Object(std::move(written));
}

std::optional<std::int64_t> ReadEnum(const Json& from, std::span<const EnumEntry> names, bool flags, Faults& faults,
                                     Fit fit) {
    if (!flags || !from.IsArray()) return ReadEnumValue(from, names, flags, faults, fit);
    std::int64_t all = 0;
    bool good = true;
    for (const Json& item : from.Items()) {
        const auto value = ReadEnumValue(item, names, flags, faults, fit);
        good = good && value.has_value();
        all |= value.value_or(0);
    }
    return good ? std::optional(all) : std::nullopt;
}

}  // namespace Ashvane::Engine
