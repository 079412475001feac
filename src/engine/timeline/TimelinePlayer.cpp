/*
 * Moves the playhead of every playing timeline and tells clips when it enters, passes through and
 * leaves them. Step advances m_Time from edge to edge, Cross starts and ends clips there, and
 * Evaluate then updates those that play. Clip callbacks may pause, stop or move the player, so
 * m_State and m_Time are read again after them.
 */
#include "engine/timeline/TimelinePlayer.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/loop/Time.h"
#include "engine/scene/LiveList.h"
#include "engine/scene/SceneObject.h"
#include "engine/timeline/Timelines.h"

namespace Ashvane::Engine {

namespace {

constexpr int MostEdges = 1000;  // in one frame: stops clips that set the playhead back for ever

}  // namespace

void TimelinePlayer::OnEnable() { LiveList<TimelinePlayer>::Enter(*this); }

void TimelinePlayer::OnDisable() {
    LiveList<TimelinePlayer>::Leave(*this);
    Stop();
}

void Timelines::Step() {
    const auto& all = LiveList<TimelinePlayer>::All();
    // A copy, because a step can enable or disable players and so change the live list. Each one
    // is tested again, as an earlier step may have stopped or destroyed it.
    const std::vector<Ref<TimelinePlayer>> now(all.begin(), all.end());
    for (const Ref<TimelinePlayer>& player : now) {
        if (player && player->Playing()) Guard::Run([&] { player->Step(Time::Delta()); });
    }
}

// Built at first use and then kept, so the offsets in it stay those of that moment. Entries follow
// the order of m_Tracks, and their clip pointers refer to clips that the tracks own.
std::vector<TimelineOutput>& TimelinePlayer::Outputs() {
    if (!m_Outputs.empty()) return m_Outputs;
    for (const TimelineTrack& track : m_Tracks) {
        TimelineOutput& output = m_Outputs.emplace_back(TimelineOutput{track.Stream.Name, track.Kind, {}, {}, {}, {}});
        for (const auto& clip : track.Clips) output.Clips.push_back(clip.get());
        FindTarget(output);
    }
    return m_Outputs;
}

void TimelinePlayer::FindTarget(TimelineOutput& output) {
    SceneObject* const own = Object().Child(output.Stream);
    if (own == nullptr) return;
    output.PositionOffset = own->GetTransform().Position();
    output.RotationOffset = own->GetTransform().Rotation();
    Animator* const animator = own->Get<Animator>();
    output.Target = animator != nullptr ? static_cast<Component*>(animator) : &own->GetTransform();
}

// The clip must belong to one of this player's tracks, since the search result is dereferenced as
// it is.
const TimelineOutput& TimelinePlayer::OutputOf(const TimelineClip& clip) {
    return *std::ranges::find_if(Outputs(), [&](const TimelineOutput& output) {
        return std::ranges::find(output.Clips, &clip) != output.Clips.end();
    });
}

template <class F> void TimelinePlayer::ForEachClip(F visit) const {
    for (const TimelineTrack& track : m_Tracks) {
        for (const auto& clip : track.Clips) visit(*clip);
    }
}

void TimelinePlayer::Play() {
    if (m_State == State::Playing || !ActiveAndEnabled()) return;
    // Finish leaves the playhead at the end, so playing again rewinds. A paused player goes on
    // from where it was.
    if (m_State == State::Idle && m_Time >= m_Duration) m_Time = 0;
    m_State = State::Playing;
    m_BegunIn = Time::FrameCount();
    // Needed before the warnings, which go through m_Outputs directly. The clips themselves begin
    // in the next Step.
    Outputs();
    WarnOfIdleTracks();
}

void TimelinePlayer::WarnOfIdleTracks() const {
    for (std::size_t i = 0; i < m_Outputs.size(); i++) {
        const TimelineOutput& output = m_Outputs[i];
        if (output.Target || output.Kind == TrackKind::Other || output.Clips.empty()) continue;
        Log::Write(LogLevel::Warning, m_Tracks[i].Stream.Where + ": the track \"" + output.Stream +
                                          "\" is for nobody, so its clips don't show");
    }
}

void TimelinePlayer::Pause() {
    if (m_State != State::Playing) return;
    // The state changes first, so clips see a player that no longer plays. m_Time stays, and on
    // resuming, the clip at the playhead gets OnPlay again.
    m_State = State::Paused;
    EndClips();
}

void TimelinePlayer::Stop() {
    const bool ran = m_State != State::Idle;
    m_State = State::Idle;
    EndClips();
    // Only after the clips have ended, because EndClip compares the playhead with their ends.
    m_Time = 0;
    if (ran) Stopped.Raise(*this);
}

// Advances from one clip's start or end to the next, so that clips begin and end exactly at their times, however long
// the frame is.
void TimelinePlayer::Step(double seconds) {
    // No time passes in the frame of Play, so the first picture shows the starting position.
    double left = m_BegunIn == Time::FrameCount() ? 0 : seconds;
    Cross();
    // The last test also ends the loop when the rest is too small to alter m_Time. From 1.9 with a
    // frame of 0.3 and a clip starting at 2, the playhead goes to 2, then on to 2.2.
    for (int i = 0; i < MostEdges && m_State == State::Playing && m_Time + left > m_Time; i++) {
        const double next = std::min(m_Time + left, NextEdge());
        left -= next - m_Time;
        m_Time = next;
        Cross();
        if (m_State == State::Playing && m_Time >= m_Duration) Finish();
    }
    Evaluate();
}

void TimelinePlayer::Finish() {
    EndClips();
    if (m_Time < m_Duration) return Cross();  // a clip has set the playhead back
    m_State = State::Idle;
    Stopped.Raise(*this);
}

// Only edges after the playhead count, or it would stand still. At 2, with clips from 2 to 5 and
// from 4 to 6, the next is 4. Past the duration it returns m_Time itself.
double TimelinePlayer::NextEdge() const {
    double next = std::max(m_Duration, m_Time);
    const auto consider = [&](double edge) {
        if (edge > m_Time) next = std::min(next, edge);
    };
    ForEachClip([&](const TimelineClip& clip) {
        consider(clip.Start);
        consider(clip.End());
    });
    return next;
}

// Ends the clips that the playhead has left, then begins those that it has entered. Starts over when a clip moves the
// playhead.
void TimelinePlayer::Cross() {
    for (int i = 0; i < MostEdges; i++) {
        const double time = m_Time;
        ForEachClip([&](TimelineClip& clip) {
            // Of two clips that meet at 5, the first no longer holds 5 and the second does, so
            // OnStop of the first comes before OnPlay of the second.
            if (clip.m_Plays && !clip.Holds(m_Time)) EndClip(clip);
        });
        ForEachClip([&](TimelineClip& clip) {
            if (m_State != State::Playing || m_Time != time || clip.m_Plays || !clip.Holds(m_Time)) return;
            // Set before the callback, so that a Pause or Stop from inside OnPlay also ends this
            // clip.
            clip.m_Plays = true;
            Guard::Run([&] { clip.OnPlay(*this); });
        });
        if (m_Time == time || m_State != State::Playing) return;
    }
}

void TimelinePlayer::EndClips() {
    ForEachClip([&](TimelineClip& clip) {
        if (clip.m_Plays) EndClip(clip);
    });
}

void TimelinePlayer::EndClip(TimelineClip& clip) {
    // Cleared first, so that a Pause or Stop from inside these callbacks doesn't end the clip
    // twice.
    clip.m_Plays = false;
    if (m_Time >= clip.End()) Guard::Run([&] { clip.OnEvaluate(*this); });  // so that the clip's last pose is reached
    Guard::Run([&] { clip.OnStop(*this); });
}

// Cameras come last, since they look at objects that other tracks move.
void TimelinePlayer::Evaluate() {
    for (const bool camera : {false, true}) {
        for (const TimelineOutput& output : Outputs()) {
            if ((output.Kind == TrackKind::CameraRig) != camera) continue;
            for (TimelineClip* clip : output.Clips) {
                // Tested for each clip in turn, since an earlier callback may have ended this one.
                if (clip->m_Plays) Guard::Run([&] { clip->OnEvaluate(*this); });
            }
        }
    }
}

}  // namespace Ashvane::Engine
