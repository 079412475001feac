#pragma once

#include "core/systems/SystemBase.h"
#include "engine/base/Ref.h"
#include "engine/ui/RectTransform.h"

namespace Ashvane {

// Owns the canvas for health bars and numbers that follow things in the world.
class DynamicCanvasSystem : public SystemBase {
public:
    Engine::RectTransform& GetDynamicCanvasRectTransform();
    Engine::Transform& GetTransform() { return GetDynamicCanvasRectTransform(); }
    void AddChild(Engine::Transform& trans) { trans.SetParent(&GetTransform()); }
    void SetVisible(bool isVisible);  // hidden elements go on running

protected:
    void Start() override;

private:
    Engine::Ref<Engine::RectTransform> m_DynamicCanvas;  // part of the first scene; created if missing
};

}  // namespace Ashvane
