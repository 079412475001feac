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
    std::string Where;  // the file and the place in it, for messages

    static StreamName FromJson(const Json& name, Faults&) { return {name.ValueText(), name.Where()}; }
    Json ToJson() const { return Json(Name); }
};

struct TimelineTrack {  // as authored
    StreamName Stream;
    TrackKind Kind = TrackKind::Other;
    std::vector<std::unique_ptr<TimelineClip>> Clips;
};

// One track of a player, and the component that it plays on.
struct TimelineOutput {
    // Path of an object below the player, or a name by which other code finds the track to set its Target.
    std::string Stream;
    TrackKind Kind = TrackKind::Other;
    std::vector<TimelineClip*> Clips;  // owned by the player
    Vector3 PositionOffset;            // start position for clips with root motion
    Quaternion RotationOffset;
    Ref<Component> Target;  // an Animator, a CameraBrain or a Transform; empty: the track has no effect
};

// Plays the clips of its tracks in game time, each frame before the animators.
class TimelinePlayer : public Component {
public:
    std::vector<TimelineOutput>& Outputs();  // in authored order
    const TimelineOutput& OutputOf(const TimelineClip& clip);

    void Play();   // continues after a pause, otherwise begins at the start
    void Pause();  // keeps the current state
    void Stop();   // ends all clips and goes back to the start
    bool Playing() const { return m_State == State::Playing; }
    double Time() const { return m_Time; }  // seconds
    void SetTime(double seconds) { m_Time = seconds; }
    double Duration() const { return m_Duration; }

    Event<TimelinePlayer&> Stopped;  // raised at the end, and inside Stop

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
    int m_BegunIn = -1;  // frame in which Play was called: no time passes in that frame
};

}  // namespace Ashvane::Engine
