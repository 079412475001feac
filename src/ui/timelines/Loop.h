#pragma once

#include "engine/base/Ref.h"
#include "engine/timeline/TimelineClip.h"

namespace Ashvane {

class TimeLineInfo;

// A section of a cut-scene that repeats until it is skipped.
class Loop : public Engine::TimelineClip, public Engine::Tracked {
public:
    void Bind(TimeLineInfo& info);  // the clip becomes the cut-scene's next skip point

    void OnPlay(Engine::TimelinePlayer& player) override;
    void OnStop(Engine::TimelinePlayer& player) override;

private:
    void OnSoftSkip(int index);
    void OnHardSkip(int index);

    Engine::Ref<Ashvane::TimeLineInfo> m_TimeLineInfo;
    int m_SkipIndex = 0;
    double m_StartTime = -1;  // time on the timeline in seconds; -1 before the clip has started
    bool m_AlreadySkip = false, m_IsHardSkip = false;
};

}  // namespace Ashvane
