#include "ui/DynamicCanvasSystem.h"

#include "engine/scene/Objects.h"
#include "engine/ui/Canvas.h"

namespace Ashvane {

void DynamicCanvasSystem::Start() {
    GetDynamicCanvasRectTransform();
    SystemBase::Start();
}

Engine::RectTransform& DynamicCanvasSystem::GetDynamicCanvasRectTransform() {
    if (!m_DynamicCanvas) {
        Engine::SceneObject* canvas = Engine::FindRoot("DynamicCanvas");
        if (canvas == nullptr) canvas = &Engine::CreateWidget("DynamicCanvas");
        Engine::Persist(*canvas);
        m_DynamicCanvas = Engine::RectTransform::Of(&canvas->GetTransform());
    }
    return *m_DynamicCanvas;
}

void DynamicCanvasSystem::SetVisible(bool isVisible) {
    auto* const canvas = m_DynamicCanvas ? m_DynamicCanvas->Object().Get<Engine::Canvas>() : nullptr;
    if (canvas != nullptr) canvas->SetEnabled(isVisible);
}

}  // namespace Ashvane
