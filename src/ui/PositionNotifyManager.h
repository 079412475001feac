#pragma once

#include <vector>

#include "engine/assets/Fwd.h"
#include "engine/base/Ref.h"
#include "engine/render/Fwd.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"
#include "ui/PositionNotifyIcon.h"

namespace Ashvane {

enum class NotifyObjectType { Monster, Flagstone, Door, Npc };

// Gives out the signs of `PositionNotifier`, and knows where on the screen they stand.
class PositionNotifyManager : public Engine::Component {
public:
    struct IconDictionary {
        Engine::Ref<Engine::Sprite> MonsterIcon, FlagstoneIcon, DoorIcon, ValidDoorIcon, NpcIcon;
    };

    static constexpr float EdgeMargin = 20.5f;  // around the signs, for their arrows

    static PositionNotifyManager* Instance();  // none unless the battle screen is there

    Engine::Ref<Engine::Template> NotifyIconTemplate;
    int PoolSize = 15;                              // idle signs that are kept
    Engine::Ref<Engine::RectTransform> ScreenRect;  // holds the signs; they stand at its edge
    IconDictionary Icons;
    std::vector<Engine::Ref<Engine::RectTransform>> KeepClear;  // what the player reads

    PositionNotifyIcon* RegisterObject(NotifyObjectType objectType);  // inactive; none without a template
    void UnRegisterObject(PositionNotifyIcon& icon);

    Engine::Vector2 ScreenSize() const;  // of the rectangle, in its own units
    // Where a place in the world is, from the rectangle's lower left corner. What lies behind the camera comes out on
    // the side on which it lies.
    Engine::Vector2 WorldToScreenPoint(Engine::Vector3 position) const;
    // The place nearest to the wanted one where a sign covers neither another sign nor what the player reads.
    Engine::Vector2 FreePlace(const PositionNotifyIcon& icon, Engine::Vector2 wanted) const;
    bool IsInScreenRect(Engine::Vector2 pixel) const;

protected:
    void OnWake() override;

private:
    std::vector<Engine::Rect> TakenPlaces(const PositionNotifyIcon& icon) const;
    Engine::Sprite* IconOf(NotifyObjectType objectType) const;

    std::vector<Engine::Ref<PositionNotifyIcon>> m_NotifyIconPool;
};

}  // namespace Ashvane
