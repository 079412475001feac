/*
 * Builds the lines of a fault report. A mistake is led by the place of the value it concerns and
 * stored as one string; AddAt does this for places given as text and for those taken from a Json
 * value. For an unknown name, the valid names are first ranked by edit distance and joined to the
 * mistake, which then takes the same path.
 */
#include "engine/data/Faults.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "engine/data/Json.h"

namespace Ashvane::Engine {

namespace {

constexpr std::size_t MostNamesShown = 40;    // more than any class has members
constexpr std::size_t NearNamesShown = 8;     // of a longer list
constexpr std::size_t FaultsWithNames = 200;  // beyond this many faults the names would only make the report longer

char Lower(char c) { return c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c; }

// Edit distance (Levenshtein), ignoring case.
std::size_t Distance(std::string_view a, std::string_view b) {
    // Longer names are compared by their first 64 characters, which lets the row have a fixed
    // size.
    constexpr std::size_t Longest = 64;
    a = a.substr(0, Longest), b = b.substr(0, Longest);
    std::array<std::size_t, Longest + 1> row{};
    for (std::size_t j = 0; j <= b.size(); ++j) row[j] = j;
    for (std::size_t i = 1; i <= a.size(); ++i) {
        // One row stands for the whole table: diagonal keeps the value up and to the left, which
        // the row has already overwritten. "cat" and "cart" give 1, for the inserted r.
        std::size_t diagonal = std::exchange(row[0], i);
        for (std::size_t j = 1; j <= b.size(); ++j) {
            const std::size_t changed = diagonal + (Lower(a[i - 1]) == Lower(b[j - 1]) ? 0 : 1);
            diagonal = std::exchange(row[j], std::min({changed, row[j] + 1, row[j - 1] + 1}));
        }
    }
    return row[b.size()];
}

// All valid names when they are few, else those spelled like the wrong one.
std::vector<std::string_view> Choices(std::string_view wrong, std::span<const std::string_view> valid) {
    std::vector<std::string_view> choices(valid.begin(), valid.end());
    if (choices.size() <= MostNamesShown) return choices;
    // Names at the same distance keep their given order.
    std::ranges::stable_sort(choices, {}, [&](std::string_view name) { return Distance(wrong, name); });
    // More than 40 names are left at this point, so this can only shorten the list.
    choices.resize(NearNamesShown);
    return choices;
}

}  // namespace

void Faults::Add(const Json& at, std::string_view mistake) {
    const std::string where = at.Where();
    // With OnlyWhere, even a mistake without a place goes on to AddAt, which withholds its text.
    if (where.empty() && !OnlyWhere) return Texts.emplace_back(mistake), void();
    AddAt(where, mistake);
}

void Faults::AddAt(std::string_view where, std::string_view mistake) {
    Texts.push_back(fmt::format("{}: {}", where, OnlyWhere ? "there is a mistake" : mistake));
}

void Faults::AddUnknown(const Json& at, std::string_view mistake, std::string_view name,
                        std::span<const std::string_view> valid) {
    if (valid.empty() || Texts.size() >= FaultsWithNames) return Add(at, mistake);
    const auto choices = Choices(name, valid);
    Add(at, fmt::format("{}, valid: {}{}", mistake, fmt::join(choices, ", "),
                        choices.size() < valid.size() ? ", ..." : ""));
}

std::string Faults::Text() const { return fmt::format("{}", fmt::join(Texts, "\n")); }

}  // namespace Ashvane::Engine
