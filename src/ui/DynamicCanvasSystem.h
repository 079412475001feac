#pragma once

#include "core/systems/SystemBase.h"
#include "engine/base/Ref.h"
#include "engine/ui/RectTransform.h"

namespace Ashvane {

// Holds the canvas on which health bars and numbers follow the world.
class DynamicCanvasSystem : public SystemBase {
public:
    Engine::RectTransform& GetTransform();
    void AddChild(Engine::Transform& trans) { trans.SetParent(&GetTransform()); }
    void SetVisible(bool isVisible);  // what is on it lives on unseen

protected:
    void Start() override;

private:
    Engine::Ref<Engine::RectTransform> m_DynamicCanvas;  // part of the first scene
};

}  // namespace Ashvane
