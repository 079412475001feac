#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/data/Describe.h"
#include "engine/data/Json.h"
#include "engine/scene/Component.h"
#include "engine/timeline/TimelineClip.h"

namespace Ashvane::Engine {

enum class TrackKind { Animation, CameraRig, Other };

struct StreamName {
    std::string Name;
    std::string Where;  // file and place, for messages

    static StreamName FromJson(const Json& name, Faults&) { return {name.ValueText(), name.Where()}; }
    Json ToJson() const { return Json(Name); }
};

struct TimelineTrack {  // as authored
    StreamName Stream;
    TrackKind Kind = TrackKind::Other;
    std::vector<std::unique_ptr<TimelineClip>> Clips;
};

// One track while it plays, and whom it moves.
struct TimelineOutput {
    std::string Stream;  // an object below the player, or a name for whoever binds the track
    TrackKind Kind = TrackKind::Other;
    std::vector<TimelineClip*> Clips;  // the player's own
    Vector3 PositionOffset;            // where clips that carry their figure begin
    Quaternion RotationOffset;
    Ref<Component> Target;  // an animator, the camera's brain, or any place; none: the track plays to nobody
};

// Plays the clips of its tracks in game time, each frame before the animators.
class TimelinePlayer : public Component {
public:
    std::vector<TimelineOutput>& Outputs();  // in the order authored
    const TimelineOutput& OutputOf(const TimelineClip& clip);

    void Play();   // goes on after a pause, else from the start
    void Pause();  // everything stays as it is
    void Stop();   // back to the start
    bool Playing() const { return m_State == State::Playing; }
    double Time() const { return m_Time; }  // seconds
    void SetTime(double seconds) { m_Time = seconds; }
    double Duration() const { return m_Duration; }

    Event<TimelinePlayer&> Stopped;  // at the end, and inside Stop

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnQuit() override { m_State = State::Idle; }

private:
    DESCRIBED(TimelinePlayer);
    friend class Timelines;
    enum class State { Idle, Playing, Paused };

    void FindTarget(TimelineOutput& output);
    void WarnOfIdleTracks() const;
    void Step(double seconds);
    void Finish();
    void Cross();
    void Evaluate();
    void EndClips();
    void EndClip(TimelineClip& clip);
    double NextEdge() const;
    template <class F> void ForEachClip(F visit) const;

    std::vector<TimelineTrack> m_Tracks;  // authored
    double m_Duration = 0;                // authored
    std::vector<TimelineOutput> m_Outputs;
    double m_Time = 0;
    State m_State = State::Idle;
    int m_BegunIn = -1;  // frame in which it began to play: no time has passed yet
};

}  // namespace Ashvane::Engine
