#pragma once

#include <string_view>

#include "core/systems/SystemBase.h"
#include "engine/base/Listener.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/scene/Fwd.h"
#include "engine/timeline/Fwd.h"
#include "ui/Fwd.h"

namespace Ashvane {

// Plays cut-scenes by address, and binds the hero and the camera to them. The address "TouchBoard" is the current
// hero's cut-scene for touching a god's stone: it is preloaded, so its callback is called before `Play` returns.
class TimeLineSystem : public SystemBase {
public:
    // `callback` gets none when the cut-scene can't be loaded. If its receiver has been destroyed by then, nothing is
    // played.
    void Play(std::string_view timeLineAddress, Engine::Vector3 position, Engine::Quaternion rotation, bool autoPlay,
              bool showBlackMask, Engine::Listener<TimeLineInfo*> callback = {});
    void CacheTouchBoardTimeline(int playerId);  // preloads the hero's "TouchBoard"

private:
    struct Order {
        std::string Address;
        bool AutoPlay = false, ShowBlackMask = false;
        Engine::Listener<TimeLineInfo*> Callback;
    };
    void LoadComplete(const Order& order, Engine::SceneObject* timeline);
    static void Binding(TimeLineInfo& info, Engine::TimelinePlayer& player);
    static void BindingTrack(const Engine::TimelinePlayer& player, Engine::TimelineOutput& output);
    static void BindClip(TimeLineInfo& info, const Engine::TimelinePlayer& player, Engine::TimelineClip& clip);
    void KeepTouchBoard(Engine::SceneObject* timeline);

    Engine::Ref<Engine::SceneObject> m_TouchBoardObject;  // inactive while it isn't playing
};

}  // namespace Ashvane
