#include "screens/PositionNotifyManager.h"

#include "engine/base/PerWorld.h"
#include "engine/ui/Interface.h"
#include "engine/ui/RectTransform.h"

namespace Ashvane {

namespace {

struct Current {
    Engine::Ref<PositionNotifyManager> Manager;
};

}  // namespace

PositionNotifyManager* PositionNotifyManager::Instance() { return Engine::PerWorld<Current>().Manager.Get(); }

void PositionNotifyManager::OnWake() { Engine::PerWorld<Current>().Manager = this; }

bool PositionNotifyManager::IsInScreenRect(Engine::Vector2 pixel) const {
    if (!ScreenRect) return false;
    const Engine::Vector2 point = Engine::Interface::PointOn(*ScreenRect, pixel);
    const Engine::Rect area = ScreenRect->Area();
    return point.x >= area.X && point.x < area.X + area.Width && point.y >= area.Y && point.y < area.Y + area.Height;
}

}  // namespace Ashvane
