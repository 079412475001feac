/*
 * Turns the two preposition columns of a wish into groups of wish ids, each with the count it
 * requires. GetPrepositionGroups pairs the columns by index, the PrepositionGroup constructor
 * splits a text at its commas, and NumberOf converts each piece or throws.
 */
#include "data/rows/GodWish.h"

#include <fmt/format.h>

#include <algorithm>
#include <optional>

#include "engine/base/Error.h"
#include "engine/base/WholeNumber.h"

namespace Tables {

namespace {

int NumberOf(std::string_view text) {
    constexpr std::string_view Blanks = " \t\r\n";
    std::string_view digits = text;
    digits.remove_prefix(std::min(digits.find_first_not_of(Blanks), digits.size()));
    digits = digits.substr(0, digits.find_last_not_of(Blanks) + 1);
    // One leading plus is dropped, but "+-5" stays whole so that it isn't turned into -5.
    if (digits.starts_with('+') && !digits.starts_with("+-")) digits.remove_prefix(1);
    const std::optional<int> number = Ashvane::Engine::WholeNumber<int>(digits);
    if (!number) {
        throw Ashvane::Engine::Error(fmt::format("\"{}\" isn't the number of a wish", text));
    }
    return *number;
}

}  // namespace

GodWish::PrepositionGroup::PrepositionGroup(std::string_view ids, int requireCount) : m_RequireCount(requireCount) {
    // With "51101,51201" the pieces start at 0 and 6, and begin = 12 ends the loop. Because of <=,
    // an empty text or a trailing comma still hands an empty piece to NumberOf.
    for (std::size_t begin = 0; begin <= ids.size();) {
        const std::size_t end = std::min(ids.find(',', begin), ids.size());
        m_GodWishIDs.push_back(NumberOf(ids.substr(begin, end - begin)));
        begin = end + 1;
    }
}

const std::vector<GodWish::PrepositionGroup>& GodWish::GetPrepositionGroups() const {
    if (m_PrepositionGroups) return *m_PrepositionGroups;
    std::vector<PrepositionGroup> groups;
    groups.reserve(PrepositionGroups.size());
    for (std::size_t i = 0; i < PrepositionGroups.size(); ++i) {
        if (PrepositionGroups[i] == InvalidPrepositionGroup) continue;
        // at() throws if the counts are shorter than the groups, which keeps the plain index below
        // in range.
        if (PrepositionCounts.at(i) == InvalidPrepositionCount) continue;
        groups.emplace_back(PrepositionGroups[i], PrepositionCounts[i]);
    }
    // Stored only once every group is parsed, so a throw leaves the cache empty.
    return m_PrepositionGroups.emplace(std::move(groups));
}

}  // namespace Tables
