/*
 * Lends out the icons that point to objects and converts positions for them. RegisterObject takes
 * an icon from the pool or clones a new one, and UnRegisterObject takes it back. The coordinate
 * methods work in the units of ScreenRect, which can differ from pixels.
 */
#include "screens/PositionNotifyManager.h"

#include <stdexcept>

#include "cameras/CameraSystem.h"
#include "core/helpers/PositionConvertUtility.h"
#include "core/systems/SystemController.h"
#include "engine/assets/AssetReferences.h"
#include "engine/assets/Template.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Describe.h"
#include "engine/data/Kinds.h"
#include "engine/input/Input.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Objects.h"
#include "engine/scene/References.h"
#include "engine/ui/Interface.h"
#include "engine/ui/RectTransform.h"

DESCRIBE(Ashvane::PositionNotifyManager::IconDictionary, (), MonsterIcon, FlagstoneIcon, DoorIcon, ValidDoorIcon,
         NpcIcon);
DESCRIBE(Ashvane::PositionNotifyManager, (), NotifyIconTemplate, PoolSize, ScreenRect, Icons);

namespace Ashvane {

CONTENT_KIND(Engine::Component, PositionNotifyManager);

namespace {

struct Current {
    Engine::Ref<PositionNotifyManager> Manager;
};

}  // namespace

PositionNotifyManager* PositionNotifyManager::Instance() { return Engine::PerWorld<Current>().Manager.Get(); }

// The manager that woke last is the one Instance returns.
void PositionNotifyManager::OnWake() { Engine::PerWorld<Current>().Manager = this; }

PositionNotifyIcon* PositionNotifyManager::RegisterObject(NotifyObjectType objectType) {
    // Looked up before the pool is touched, so an invalid type throws without taking an icon out.
    Engine::Sprite* const sprite = IconOf(objectType);
    if (m_NotifyIconPool.empty()) {
        if (!NotifyIconTemplate) return nullptr;
        Engine::SceneObject& made = Engine::Clone(NotifyIconTemplate->Original(), ScreenRect.Get());
        made.SetActive(false);
        // A new icon goes through the pool as well, so both cases share the code below. Either way
        // the caller gets an inactive icon and has to activate it. Without a template and a pooled
        // icon the result is null.
        m_NotifyIconPool.emplace_back(made.Get<PositionNotifyIcon>());
    }
    PositionNotifyIcon& icon = *m_NotifyIconPool.back();
    m_NotifyIconPool.pop_back();
    icon.SetIcon(sprite);
    return &icon;
}

void PositionNotifyManager::UnRegisterObject(PositionNotifyIcon& icon) {
    icon.Object().SetActive(false);
    // The pool keeps at most PoolSize idle icons, and a surplus one is destroyed. The caller must
    // not use the icon after this.
    if (int(m_NotifyIconPool.size()) < PoolSize) return m_NotifyIconPool.push_back(&icon);
    Engine::Destroy(icon.Object());
}

Engine::Sprite* PositionNotifyManager::IconOf(NotifyObjectType objectType) const {
    switch (objectType) {
        case NotifyObjectType::Monster:
            return Icons.MonsterIcon.Get();
        case NotifyObjectType::Flagstone:
            return Icons.FlagstoneIcon.Get();
        case NotifyObjectType::Door:
            return Icons.DoorIcon.Get();
        case NotifyObjectType::Npc:
            return Icons.NpcIcon.Get();
    }
    // Reached only by a value outside the enumeration.
    throw std::out_of_range("objectType");
}

Engine::Vector2 PositionNotifyManager::ScreenSize() const {
    const Engine::Rect area = ScreenRect->Area();
    return {area.Width, area.Height};
}

Engine::Vector2 PositionNotifyManager::WorldToScreenPoint(Engine::Vector3 position) const {
    const Engine::Camera* const camera = SystemController::CameraSystem->GetPlayerCamera();
    if (camera == nullptr) return {};
    const Engine::Vector2 pixel = PositionConvertUtility::WorldToScreenPointProjected(*camera, position);
    const Engine::Vector2 size = ScreenSize();
    // Scales pixels to the size of ScreenRect: pixel 960 on a screen 1920 wide becomes 640 in a
    // rectangle 1280 wide.
    return {pixel.x / float(Engine::Screen::Width()) * size.x, pixel.y / float(Engine::Screen::Height()) * size.y};
}

bool PositionNotifyManager::IsInScreenRect(Engine::Vector2 pixel) const {
    if (!ScreenRect) return false;
    const Engine::Vector2 point = Engine::Interface::PointOn(*ScreenRect, pixel);
    const Engine::Rect area = ScreenRect->Area();
    // The left and lower bounds belong to the area, the opposite ones don't. With X = -50 and a
    // width of 100, -50 is inside and 50 is outside.
    return point.x >= area.X && point.x < area.X + area.Width && point.y >= area.Y && point.y < area.Y + area.Height;
}

}  // namespace Ashvane
