#pragma once

#include <string>

#include "battle/ControlLock.h"
#include "engine/loop/Routine.h"
#include "ui/transitions/ILevelLoadSchema.h"

namespace Ashvane {

// The transition out of the hub: the hero jumps, and falls until the next room is loaded.
class TimeLineSchema : public ILevelLoadSchema {
public:
    TimeLineSchema(std::string_view firstTimeLineName, std::string_view secondTimeLineName)
        : m_FirstTimeLineName(firstTimeLineName), m_SecondTimeLineName(secondTimeLineName) {}

    void Start(int levelRoomId, SceneLoadSystem::Callback callback) override;

private:
    Engine::Routine Loading(int levelRoomId, SceneLoadSystem::Callback callback);
    void OnJumpLoaded(TimeLineInfo* jump);
    void OnJumpStopped(int);
    void OnFallLoaded(TimeLineInfo* fall);
    void OnFallStopped(int);
    void OnPlayerSet();
    void Finish();

    const std::string m_FirstTimeLineName, m_SecondTimeLineName;
    ControlLock m_Lock{InputSystem::ControlType::SceneLoad};
    Engine::Ref<TimeLineInfo> m_FirstTimeLine, m_SecondTimeLine;
    bool m_FirstTimelineFinished = false;
    bool m_SecondTimeLineAnswered = false;  // the second cut-scene has been loaded, or has failed to load
    bool m_SecondTimelineFinished = false;
};

}  // namespace Ashvane
