#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include "engine/timeline/TimelinePlayer.h"

namespace Ashvane {

// Controls one cut-scene. Keep it as a `Ref`, which is none once the cut-scene is destroyed. The `Loop` clips are the
// skip points, which are passed in order.
class TimeLineInfo : public Engine::Tracked, public std::enable_shared_from_this<TimeLineInfo> {
public:
    static std::shared_ptr<TimeLineInfo> Create(std::string_view address, Engine::TimelinePlayer& player);

    std::vector<bool> Skip;            // for each skip point, whether it was skipped
    Engine::Event<int> HardSkipEvent;  // gets the index of the skip point
    Engine::Event<int> SoftSkipEvent;  // gets the index of the skip point
    Engine::Event<int> StoppedEvent;   // gets the index of the next skip point
    Engine::TimelinePlayer* GetTimelinePlayer() const { return m_TimelinePlayer.Get(); }

    void Play();
    void SetActive(bool active);
    void SoftSkipOne();  // the current loop plays to its end, then the cut-scene goes on
    void HardSkipOne();  // jumps to the end of the current loop at once
    void Destroy(bool showBlackMask);

private:
    void SkipOne(const Engine::Event<int>& event);
    void OnStopped(Engine::TimelinePlayer&) { StoppedEvent.Raise(m_NowIndex); }

    std::string m_TimeLineAddress;
    Engine::Ref<Engine::TimelinePlayer> m_TimelinePlayer;  // its event `Stopped` keeps this object alive
    int m_NowIndex = 0;                                    // the next skip point
};

}  // namespace Ashvane
