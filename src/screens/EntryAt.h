#pragma once

#include <vector>

#include "engine/base/Ref.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Transform.h"

namespace Ashvane {

// The entry at this position of a list that reuses its entries. When the position is behind the last entry, a copy of
// `original` is added.
template <class T>
T& EntryAt(std::vector<Engine::Ref<T>>& entries, std::size_t position, const Engine::SceneObject& original,
           Engine::Transform& parent) {
    if (position < entries.size()) return *entries[position];
    return *entries.emplace_back(Engine::Clone(original, &parent).template Get<T>());
}

}  // namespace Ashvane
