/*
 * Repeats a stretch of the timeline by setting the player back to the clip's start each time the
 * clip stops. Bind takes the next index in the cut-scene's Skip list, and the skip events are
 * compared with that index. A soft skip only suppresses the next return; a hard skip also moves
 * the playhead to the clip's end.
 */
#include "ui/timelines/Loop.h"

#include "engine/data/Kinds.h"
#include "engine/timeline/DescribeTimeline.h"
#include "ui/timelines/TimeLineInfo.h"

DESCRIBE(Ashvane::Loop, (Ashvane::Engine::TimelineClip));

namespace Ashvane {

CONTENT_KIND(Engine::TimelineClip, Loop);

// A skip counts even before the playhead reaches the clip.
void Loop::Bind(TimeLineInfo& info) {
    m_TimeLineInfo = &info;
    // The index is taken before push_back, so the first clip bound gets 0 and the order of binding
    // is the order of skipping.
    m_SkipIndex = int(info.Skip.size());
    m_StartTime = -1;
    m_AlreadySkip = m_IsHardSkip = false;
    info.Skip.push_back(false);
    info.SoftSkipEvent.Add(Engine::Bind<&Loop::OnSoftSkip>(*this));
    info.HardSkipEvent.Add(Engine::Bind<&Loop::OnHardSkip>(*this));
}

void Loop::OnPlay(Engine::TimelinePlayer& player) {
    m_StartTime = player.Time();
    // A hard skip that came before the clip started is carried out here, when the start time is
    // known.
    if (m_IsHardSkip) player.SetTime(m_StartTime + Duration);
}

void Loop::OnStop(Engine::TimelinePlayer& player) {
    if (!m_AlreadySkip) player.SetTime(m_StartTime);
}

void Loop::OnSoftSkip(int index) { m_AlreadySkip |= index == m_SkipIndex; }

void Loop::OnHardSkip(int index) {
    if (index != m_SkipIndex) return;
    // Both flags are set before the jump, so that OnStop doesn't send the playhead back if the
    // jump ends the clip. With a start at 4 s and a duration of 3 s, the jump goes to 7 s.
    m_AlreadySkip = m_IsHardSkip = true;
    Engine::TimelinePlayer* const player = m_TimeLineInfo ? m_TimeLineInfo->GetTimelinePlayer() : nullptr;
    if (m_StartTime >= 0 && player != nullptr) player->SetTime(m_StartTime + Duration);
}

}  // namespace Ashvane
