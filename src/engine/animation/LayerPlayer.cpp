/*
 * Plays the states of one machine layer: advances time, decides when to leave a state, collects
 * motion and events, and samples the pose with its fade. Advance only reports a departure; the
 * caller has to call Begin for the new state. Time is kept in rounds of the state's length, so a
 * blend that changes its length keeps its phase. Sample and Hide leave their result in the current
 * pose, from which the next Begin takes the start of its fade.
 */
#include "engine/animation/LayerPlayer.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Joints.h"
#include "engine/animation/StateMachine.h"

namespace Ashvane::Engine {

namespace {

// Seconds: times this close count as reached, since sums of frame times have rounding errors.
constexpr double Early = 1e-5;

// A time of 2.25 becomes 0.25 in a loop and 1 otherwise.
double Within(double time, bool loops) { return loops ? time - std::floor(time) : std::min(time, 1.0); }

float TimeIn(const BlendedClip& clip, double time, bool loops) {
    return float(Within(time, loops)) * clip.Clip->Length;
}

}  // namespace

LayerPlayer::LayerPlayer(const StateMachine& machine, int layer, std::span<const Pose> rest)
    : m_Machine(machine), m_Layer(layer), m_Rest(rest) {
    for (LayerPose* pose : {&m_Pose, &m_Last}) {
        pose->Nodes.assign(rest.begin(), rest.end());
        pose->Values.resize(machine.DrivenValues.size());
        pose->ValueCovers.resize(machine.DrivenValues.size());
    }
    Reset();
}

const MachineState& LayerPlayer::Current() const {
    return m_Machine.Layers[std::size_t(m_Layer)].States[std::size_t(m_State)];
}

StateInfo LayerPlayer::Info(std::span<const float> parameters) const {
    const MachineState& state = Current();
    // The time isn't wrapped: 2.25 means a quarter into the third round of a loop.
    return {state.Id, LengthOf(BlendAt(parameters)), float(m_Time), state.Loops};
}

void LayerPlayer::Reset() {
    // Cleared before Begin, so that the entry state appears at once instead of fading from an old
    // pose.
    m_Shows = false;
    Begin(m_Machine.Layers[std::size_t(m_Layer)].Entry, 0);
}

void LayerPlayer::Begin(int state, float start) {
    m_State = state;
    m_Changes++;
    const MachineState& begun = Current();
    // The given start counts within the part after the state's own start: with Start 0.2, a value
    // of 0.5 gives 0.6. A state without length counts as finished.
    m_Time = begun.Length > 0 ? begun.Start + start * (1 - begun.Start) : 1;
    m_Played = m_Time * begun.Length;
    m_Heard = m_Time - 1e-9;  // includes an event exactly at the start
    m_Faded = m_Shows ? 0 : begun.Fade;
    // This copies the pose as last shown, even if that was itself in the middle of a fade, so an
    // interrupted fade doesn't jump.
    if (m_Shows && begun.Fade > 0) m_Last = m_Pose;
}

LayerPlayer::Blend LayerPlayer::BlendAt(std::span<const float> parameters) const {
    const MachineState& state = Current();
    if (state.Clips.empty()) return {};
    if (state.BlendBy < 0) return {&state.Clips.front(), nullptr, 0};
    const float value = parameters[std::size_t(state.BlendBy)];
    // The clips must be sorted by At. With clips at 0, 2 and 6, a value of 3 lies between the last
    // two with share 0.25. Values outside the range use the nearest end clip alone.
    const auto above = std::ranges::upper_bound(state.Clips, value, {}, &BlendedClip::At);
    if (above == state.Clips.begin()) return {&state.Clips.front(), nullptr, 0};
    if (above == state.Clips.end()) return {&state.Clips.back(), nullptr, 0};
    const BlendedClip& below = *(above - 1);
    const float share = (value - below.At) / (above->At - below.At);
    return {&below, share > 0 ? &*above : nullptr, share};
}

// The length follows the blend: clips of 1 s and 2 s at share 0.25 play in 1.25 s, both at the
// same phase.
float LayerPlayer::LengthOf(const Blend& blend) const {
    if (Current().BlendBy < 0 || blend.First == nullptr) return Current().Length;
    const float first = blend.First->Clip->Length;
    return blend.Second == nullptr ? first : Lerp(first, blend.Second->Clip->Length, blend.Share);
}

Departure LayerPlayer::Advance(float seconds, float since, std::span<const float> parameters, StepRecord& record) {
    const MachineState& state = Current();
    const Blend blend = BlendAt(parameters);
    const float length = LengthOf(blend);
    const double before = m_Time;
    m_Faded += seconds;
    m_Played += seconds;
    if (length > 0) m_Time += seconds / length;
    Record(blend, before, since, record);
    // Transitions go before the follow-up state at the end, and carry no time over.
    if (const Leave* leave = ReadyToLeave(parameters)) return {leave, leave->To, 0};
    const double left = (1 - m_Time) * length;
    if (state.Next < 0 || state.Loops || left > Early) return {};
    // With a length of 1 s and a time of 1.02, 0.02 s are passed on to the next state.
    return {nullptr, state.Next, float(std::max(0.0, -left))};
}

// The first transition in the list that is due wins. One without conditions only waits for its
// time. Numbers must reach the condition's value; other kinds must equal it, so a condition can
// also wait for 0.
const Leave* LayerPlayer::ReadyToLeave(std::span<const float> parameters) const {
    const auto holds = [&](const Condition& condition) {
        const float value = parameters[std::size_t(condition.Parameter)];
        const bool isNumber =
            m_Machine.Parameters[std::size_t(condition.Parameter)].What == MachineParameter::Kind::Number;
        return isNumber ? value >= condition.Value : value == condition.Value;
    };
    for (const Leave& leave : Current().Leaves) {
        if (m_Played + Early >= leave.After && std::ranges::all_of(leave.When, holds)) return &leave;
    }
    return nullptr;
}

void LayerPlayer::Record(const Blend& blend, double before, float since, StepRecord& record) {
    const MachineState& state = Current();
    const float length = LengthOf(blend);
    if (length <= 0) return;
    if (state.Move.KeyCount() > 0) record.Forward += float(ForwardAt(m_Time, length) - ForwardAt(before, length));
    // Reaches slightly past the current time, so an event that rounding puts just ahead is
    // reported now. m_Heard then moves to the same end, which prevents a second report.
    const Stretch stretch{before, m_Time + Early / length, length, since};
    for (const ClipEvent& event : state.Events) Hear(event, event.Time / length, stretch, record);
    // Only the clip with the larger share is heard, so two blended walks don't both report their
    // steps.
    if (const BlendedClip* heard = blend.Share > 0.5f ? blend.Second : blend.First) {
        for (const ClipEvent& event : heard->Events) Hear(event, event.Time / heard->Clip->Length, stretch, record);
    }
    m_Heard = stretch.Until;
}

void LayerPlayer::Hear(const ClipEvent& event, double time, const Stretch& stretch, StepRecord& record) const {
    const bool loops = Current().Loops;
    // For an event at 0.25 that was heard up to 1.5, this adds 2 and gives 2.25.
    if (loops) time += std::max(0.0, std::floor(m_Heard - time) + 1);  // its next occurrence that wasn't reported yet
    // A long step over a short loop can report the same event several times, each with its own
    // moment.
    for (; time > m_Heard && time <= stretch.Until; time += 1) {
        record.Events.push_back({stretch.Since + float((time - stretch.Before) * stretch.Length), event.Name});
        if (!loops) break;
    }
}

double LayerPlayer::ForwardAt(double time, float length) const {
    const MachineState& state = Current();
    // Adds the distance of the full rounds, so the difference between two times doesn't jump back
    // where the loop wraps.
    const double rounds = state.Loops ? std::floor(time) * double(state.Move(length)) : 0;
    return rounds + double(state.Move(float(Within(time, state.Loops)) * length));
}

const LayerPose& LayerPlayer::Sample(std::span<const float> parameters) {
    const Blend blend = BlendAt(parameters);
    SampleClips(blend);
    SampleTracks(LengthOf(blend));
    // The fade is above 0 here, since m_Faded is never negative.
    if (m_Faded < Current().Fade) MixWithLast(m_Faded / Current().Fade);
    m_Shows = true;
    return m_Pose;
}

const LayerPose& LayerPlayer::Hide() {
    m_Pose.NodeCover = 0;
    std::ranges::fill(m_Pose.ValueCovers, 0.0f);
    // An empty pose counts as shown too, so the next state fades in from nothing instead of
    // appearing at once.
    m_Shows = true;
    return m_Pose;
}

void LayerPlayer::SampleClips(const Blend& blend) {
    m_Pose.NodeCover = blend.First != nullptr ? 1 : 0;
    if (blend.First == nullptr) return;
    const bool loops = Current().Loops;
    // A clip sets only the nodes it moves; the others must return to rest instead of keeping the
    // last frame's pose.
    m_Pose.Nodes.assign(m_Rest.begin(), m_Rest.end());
    SampleClip(*blend.First->Clip, TimeIn(*blend.First, m_Time, loops), m_Pose.Nodes);
    if (blend.Second == nullptr) return;
    m_Room.assign(m_Rest.begin(), m_Rest.end());
    SampleClip(*blend.Second->Clip, TimeIn(*blend.Second, m_Time, loops), m_Room);
    MixJoints(m_Pose.Nodes, m_Room, blend.Share);
}

void LayerPlayer::SampleTracks(float length) {
    std::ranges::fill(m_Pose.ValueCovers, 0.0f);
    const float time = float(Within(m_Time, Current().Loops)) * length;
    for (const ValueTrack& track : Current().Tracks) {
        m_Pose.Values[std::size_t(track.Value)] = track.Keys(time);
        m_Pose.ValueCovers[std::size_t(track.Value)] = 1;
    }
}

// Fades from the previous pose. Each of the two covers the layers below by its share of the fade.
void LayerPlayer::MixWithLast(float share) {
    // With full covers and a share of 0.25, the old pose weighs 0.75 and the new one 0.25, and the
    // cover stays 1. If the old pose covered nothing, the cover is just 0.25.
    const float from = m_Last.NodeCover * (1 - share), to = m_Pose.NodeCover * share;
    if (to <= 0) {
        // The new state moves no nodes, so the old ones stay as they were while their cover fades
        // out.
        if (from > 0) m_Pose.Nodes = m_Last.Nodes;
    } else if (from > 0) {
        MixJoints(m_Pose.Nodes, m_Last.Nodes, from / (from + to));
    }
    m_Pose.NodeCover = from + to;
    for (std::size_t i = 0; i < m_Pose.Values.size(); i++) {
        const float old = m_Last.ValueCovers[i] * (1 - share), now = m_Pose.ValueCovers[i] * share;
        // A value that neither side covers is skipped, which also avoids a division by zero.
        if (old + now > 0) m_Pose.Values[i] = (m_Last.Values[i] * old + m_Pose.Values[i] * now) / (old + now);
        m_Pose.ValueCovers[i] = old + now;
    }
}

}  // namespace Ashvane::Engine
