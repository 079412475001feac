/*
 * Searches, copies, filters and prints ranges, and adds to vectors or reads them and maps with a
 * fallback for what is missing. Most helpers take their input by const reference or by value and
 * return a new object; `ListExtensions::Append` is the one that changes the caller's list.
 * Searches by element and the shorter overloads of `Select` and `ToStringEx` build on the general
 * ones.
 */
#pragma once

#include <algorithm>
#include <concepts>
#include <ranges>
#include <string>
#include <type_traits>
#include <unordered_set>
#include <utility>
#include <vector>

#include "engine/base/Text.h"

// Small helpers for lists and maps. Elements are visited in their order.
namespace Plexor {

namespace IEnumerableExtensions {

template <std::ranges::input_range R> using Element = std::ranges::range_value_t<R>;

// A linear search with ==, so the cost grows with the length of the range.
template <std::ranges::input_range R> bool CheckContains(const R& sequence, const Element<R>& element) {
    return std::ranges::find(sequence, element) != std::ranges::end(sequence);
}

// Returns the first match: for 5, 7, 7 and a condition that looks for 7 the result is 1. An empty
// range gives -1.
template <std::ranges::input_range R, std::predicate<const Element<R>&> F>
int IndexOfEx(const R& sequence, F&& condition) {  // -1 when none meets it
    int index = 0;
    for (const auto& element : sequence) {
        if (condition(element)) return index;
        ++index;
    }
    return -1;
}
template <std::ranges::input_range R> int IndexOfEx(const R& sequence, const Element<R>& element) {
    return IndexOfEx(sequence, [&](const Element<R>& other) { return other == element; });
}

template <std::ranges::input_range R> std::vector<Element<R>> ToListEx(const R& sequence) {
    return {std::ranges::begin(sequence), std::ranges::end(sequence)};
}
template <std::ranges::input_range R> std::vector<Element<R>> ToArrayEx(const R& sequence) {
    return ToListEx(sequence);
}
// Equal elements collapse into one, and the order of the range is lost.
template <std::ranges::input_range R> std::unordered_set<Element<R>> ToHashSet(const R& sequence) {
    return {std::ranges::begin(sequence), std::ranges::end(sequence)};
}

// The selector's results for all elements that meet the condition.
template <std::ranges::input_range R, std::predicate<const Element<R>&> F, class S>
auto Select(const R& sequence, F&& judger, S&& selector) {
    // The decay turns a selector's reference result into a value type, so the list holds copies
    // and doesn't depend on the range's lifetime for them.
    std::vector<std::decay_t<std::invoke_result_t<S, const Element<R>&>>> selected;
    for (const auto& element : sequence) {
        if (judger(element)) selected.push_back(selector(element));
    }
    return selected;
}
template <std::ranges::input_range R, std::predicate<const Element<R>&> F>
std::vector<Element<R>> Select(const R& sequence, F&& judger) {
    return Select(sequence, judger, [](const Element<R>& element) { return element; });
}

// "name = {", then a line for each element, then "}".
template <std::ranges::input_range R, class F>
std::string ToStringEx(const R& sequence, const std::string& name, F&& toString) {
    // For 1 and 2 under the name "ids" the lines are "ids = {", a tab and "1,", a tab and "2,",
    // then "}". The last element has its comma too.
    std::string text = name + " = {\n";
    for (const auto& element : sequence) text += "\t" + toString(element) + ",\n";
    return text + "}";
}
template <std::ranges::input_range R> std::string ToStringEx(const R& sequence, const std::string& name) {
    return ToStringEx(sequence, name,
                      [](const Element<R>& element) { return Ashvane::Engine::Format("{0}", element); });
}

}  // namespace IEnumerableExtensions

namespace ArrayExtensions {

// The vector is taken by value, so the caller's own stays as it was unless it is moved in.
// `type_identity_t` keeps the element out of the deduction of T, which lets a string literal be
// appended to a vector of strings.
template <class T> std::vector<T> Append(std::vector<T> array, std::type_identity_t<T> element) {
    array.push_back(std::move(element));
    return array;
}
template <class T, std::ranges::input_range R>
std::vector<T> AppendEnumerable(std::vector<T> array, const R& sequence) {
    array.insert(array.end(), std::ranges::begin(sequence), std::ranges::end(sequence));
    return array;
}
// For three elements, the indices 0 to 2 give an element, and -1 or 3 gives `def`.
template <class T> T GetWithDefault(const std::vector<T>& array, int index, std::type_identity_t<T> def) {
    return index >= 0 && std::size_t(index) < array.size() ? array[std::size_t(index)] : def;
}
template <class T> std::vector<T> ToList(const std::vector<T>& array) { return array; }

}  // namespace ArrayExtensions

namespace ListExtensions {

// Changes the list in place and returns the same list for chaining. The sequence must not be the
// list itself, because inserting may move the elements that are being read.
template <class T, std::ranges::input_range R> std::vector<T>& Append(std::vector<T>& list, const R& sequence) {
    list.insert(list.end(), std::ranges::begin(sequence), std::ranges::end(sequence));
    return list;
}

}  // namespace ListExtensions

namespace DictionaryExtensions {

// Uses `find` because operator[] would insert a missing key and can't be called on a const map.
template <class Map>
typename Map::mapped_type GetDefault(const Map& map, const typename Map::key_type& key,
                                     typename Map::mapped_type defval) {
    const auto found = map.find(key);
    return found != map.end() ? found->second : std::move(defval);
}
// A missing key gives the value-initialised type: 0 for numbers, null for pointers, an empty
// string for text. It can't be told from a stored value of that kind.
template <class Map> typename Map::mapped_type GetValue(const Map& map, const typename Map::key_type& key) {
    return GetDefault(map, key, {});
}

}  // namespace DictionaryExtensions

}  // namespace Plexor
