#pragma once

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "ui/PositionNotifyManager.h"

namespace Ashvane {

// Marks an object outside the view by a sign at the edge of the screen, whose arrow points away from the hero. A door
// has its sign inside the view, too: on the door, or nearby if the health bar or the edge would hide a part of it
// there. Without a battle screen there are no signs.
class PositionNotifier : public Engine::Component {
public:
    void SetData(NotifyObjectType objectType, Engine::Transform& checkingObj);
    void UpdateIcon(Engine::Sprite* sprite) {
        if (m_NotifyIcon) m_NotifyIcon->SetIcon(sprite);
    }

protected:
    void OnFrame() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    Engine::Rect PlaceAround(Engine::Vector2 point) const;
    void PlaceOn(Engine::Vector2 point);
    void MoveTowards(Engine::Vector2 point, Engine::Vector2 edge, Engine::Vector2 screen);
    void PointFromHero(Engine::Vector2 target);

    Engine::Ref<PositionNotifyManager> m_Manager;
    Engine::Ref<Engine::Transform> m_CheckingObject;
    Engine::Ref<PositionNotifyIcon> m_NotifyIcon;
    bool m_IsAlwaysShow = false;
};

}  // namespace Ashvane
