#pragma once

#include <vector>

#include "engine/assets/Fwd.h"
#include "engine/data/OptionalRef.h"
#include "engine/render/Fwd.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"
#include "ui/PositionNotifyIcon.h"

namespace Ashvane {

enum class NotifyObjectType { Monster, Flagstone, Door, Npc };

// Hands out the signs of `PositionNotifier` and finds free places for them on the screen.
class PositionNotifyManager : public Engine::Component {
public:
    struct IconDictionary {
        Engine::Ref<Engine::Sprite> MonsterIcon, FlagstoneIcon, DoorIcon, NpcIcon;
        Engine::OptionalRef<Engine::Sprite> ValidDoorIcon;  // unused
    };

    static constexpr float EdgeMargin = 20.5f;  // room around the signs for their arrows

    static PositionNotifyManager* Instance();  // none without the battle screen

    Engine::Ref<Engine::Template> NotifyIconTemplate;
    int PoolSize = 15;                              // the most unused signs that are kept
    Engine::Ref<Engine::RectTransform> ScreenRect;  // the parent of the signs, which lie along its edge
    IconDictionary Icons;
    std::vector<Engine::Ref<Engine::RectTransform>> KeepClear;  // widgets that signs must not cover

    PositionNotifyIcon* RegisterObject(NotifyObjectType objectType);  // an inactive sign; none without a template
    void UnRegisterObject(PositionNotifyIcon& icon);

    Engine::Vector2 ScreenSize() const;  // size of `ScreenRect` in its own units
    // Converts a world position to a point measured from the lower left corner of `ScreenRect`. A position behind the
    // camera comes out on the side on which it lies.
    Engine::Vector2 WorldToScreenPoint(Engine::Vector3 position) const;
    // The place nearest to the wanted one where the sign covers neither another sign nor a widget of `KeepClear`.
    Engine::Vector2 FreePlace(const PositionNotifyIcon& icon, Engine::Vector2 wanted) const;
    // Whether neither the edge of the screen nor a widget of `KeepClear` hides a part of the sign.
    bool IsWhole(const Engine::Rect& sign) const;
    bool IsInScreenRect(Engine::Vector2 pixel) const;

protected:
    void OnWake() override;

private:
    std::vector<Engine::Rect> TakenPlaces(const PositionNotifyIcon& icon) const;
    const std::vector<Engine::Rect>& WidgetPlaces() const;  // of `KeepClear` in this frame, with a margin
    Engine::Sprite* IconOf(NotifyObjectType objectType) const;

    std::vector<Engine::Ref<PositionNotifyIcon>> m_NotifyIconPool;
    mutable std::vector<Engine::Rect> m_WidgetPlaces;  // measured once a frame, for all signs
    mutable int m_MeasuredIn = -1;                     // number of that frame
};

}  // namespace Ashvane
