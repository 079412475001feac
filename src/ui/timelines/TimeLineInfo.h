#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include "engine/timeline/TimelinePlayer.h"

namespace Ashvane {

// One cut-scene: whoever had it played goes on with it through this. Kept as a `Ref`, which is none once the cut-scene
// is destroyed. Its `Loop` clips are its skip points, passed one after the other.
class TimeLineInfo : public Engine::Tracked, public std::enable_shared_from_this<TimeLineInfo> {
public:
    static std::shared_ptr<TimeLineInfo> Create(std::string_view address, Engine::TimelinePlayer& player);

    std::vector<bool> Skip;            // for each skip point: whether it was skipped
    Engine::Event<int> HardSkipEvent;  // with the skip point
    Engine::Event<int> SoftSkipEvent;  // the same
    Engine::Event<int> StoppedEvent;   // with the next skip point
    Engine::TimelinePlayer* GetTimelinePlayer() const { return m_TimelinePlayer.Get(); }

    void Play();
    void SetActive(bool active);
    void SoftSkipOne();  // the stretch plays to its end, and the cut-scene goes on
    void HardSkipOne();  // goes on behind it at once
    void Destroy(bool showBlackMask);

private:
    void SkipOne(const Engine::Event<int>& event);
    void OnStopped(Engine::TimelinePlayer&) { StoppedEvent.Raise(m_NowIndex); }

    std::string m_TimeLineAddress;
    Engine::Ref<Engine::TimelinePlayer> m_TimelinePlayer;  // whose `Stopped` keeps this
    int m_NowIndex = 0;                                    // the next skip point
};

}  // namespace Ashvane
