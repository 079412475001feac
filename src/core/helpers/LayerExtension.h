#pragma once

#include "core/helpers/LayerDefine.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

class LayerExtension {
public:
    // Sets the layer of an object and of everything below it. nullptr is ignored.
    static void SetLayer(Engine::SceneObject* object, const LayerDefine& layer) {
        if (object != nullptr) object->ForEach([&](Engine::SceneObject& each) { each.Layer = layer.Index; });
    }
    static void SetLayer(Engine::Transform* transform, const LayerDefine& layer) {
        if (transform != nullptr) SetLayer(&transform->Object(), layer);
    }
};

}  // namespace Ashvane
