#pragma once

#include <algorithm>
#include <list>
#include <string>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "kit/runtime/Fwd.h"

// Small helpers for lists and maps.
namespace Halvexkit {

namespace Utils {

template <class T> std::string ArrayToString(const std::vector<T>& array) {  // "1,2,3"
    std::string text;
    for (const T& item : array) {
        if (&item != &array.front()) text += ',';
        text += Engine::Format("{0}", item);
    }
    return text;
}

template <class T> std::vector<T> ArrayAdd(std::vector<T> array, T item) {
    array.push_back(std::move(item));
    return array;
}

template <class T, class F> int ArrayFindIndex(const std::vector<T>& array, F&& condition) {  // -1: not found
    const auto found = std::ranges::find_if(array, condition);
    return found != array.end() ? int(found - array.begin()) : -1;
}

template <class T, class F> const T* ArrayFind(const std::vector<T>& array, F&& condition) {  // nullptr: not found
    const int index = ArrayFindIndex(array, condition);
    return index >= 0 ? &array[std::size_t(index)] : nullptr;
}

}  // namespace Utils

// Uses a vector as a queue or a stack. Reading from an empty one throws.
namespace ListExtension {

template <class T> void Enqueue(std::vector<T>& list, T item) { list.push_back(std::move(item)); }
template <class T> void Push(std::vector<T>& list, T item) { list.push_back(std::move(item)); }

template <class T> const T& QueuePeek(const std::vector<T>& list) {
    if (list.empty()) throw Engine::Error("The Queue is empty.");
    return list.front();
}
template <class T> const T& StackPeek(const std::vector<T>& list) {
    if (list.empty()) throw Engine::Error("The Stack is empty.");
    return list.back();
}
template <class T> T Dequeue(std::vector<T>& list) {
    T item = QueuePeek(list);
    list.erase(list.begin());
    return item;
}
template <class T> T Pop(std::vector<T>& list) {
    T item = StackPeek(list);
    list.pop_back();
    return item;
}

}  // namespace ListExtension

namespace LinkedListExtensions {

template <class T, class F> void RemoveAll(std::list<T>& list, F&& predicate) { list.remove_if(predicate); }

}  // namespace LinkedListExtensions

// When several keys have the value, the last one is used.
namespace DictionaryExtensions {

template <class Map> typename Map::key_type FindKeyByValue(const Map& map, const typename Map::mapped_type& value) {
    typename Map::key_type found{};
    for (const auto& [key, known] : map) {
        if (known == value) found = key;
    }
    return found;
}

template <class Map> bool RemoveByValue(Map& map, const typename Map::mapped_type& value) {
    const bool known = std::ranges::any_of(map, [&](const auto& entry) { return entry.second == value; });
    if (known) map.erase(typename Map::key_type(FindKeyByValue(map, value)));
    return known;
}

}  // namespace DictionaryExtensions

}  // namespace Halvexkit
