#pragma once

#include <memory>
#include <utility>
#include <vector>

namespace Ashvane::Engine {

// Passes a list to Filament, which frees it when its thread has uploaded it.
template <class Descriptor, class T, class... Format> Descriptor Upload(std::vector<T> list, Format... format) {
    auto owner = std::make_unique<std::vector<T>>(std::move(list));
    const auto& kept = *owner;
    return Descriptor(
        kept.data(), kept.size() * sizeof(T), format...,
        [](void*, std::size_t, void* user) {
            const std::unique_ptr<std::vector<T>> done(static_cast<std::vector<T>*>(user));
        },
        owner.release());
}

}  // namespace Ashvane::Engine
