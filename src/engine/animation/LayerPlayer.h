#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/animation/StateBehaviour.h"
#include "engine/assets/Model.h"

namespace Ashvane::Engine {

class StateMachine;
struct BlendedClip;
struct ClipEvent;
struct Leave;
struct MachineState;

// What happened on the way through one step, to be reported after it.
struct StepRecord {
    struct Heard {
        float When = 0;  // seconds since the step began
        std::string Event;
    };
    float Forward = 0;  // root motion in metres
    std::vector<Heard> Events;
};

// How a state is left.
struct Departure {
    const Leave* For = nullptr;  // none when the state has ended
    int To = -1;                 // -1: it goes on
    float Overshoot = 0;         // seconds that belong to the successor
};

// What a layer shows, and how much of what lies below it is covered by that.
struct LayerPose {
    std::vector<Pose> Nodes;  // of the figure; all are covered alike
    float NodeCover = 0;
    std::vector<float> Values;  // the machine's driven values
    std::vector<float> ValueCovers;
};

// One layer of a machine while it plays: its state, how far that is, and what it shows.
class LayerPlayer {
public:
    LayerPlayer(const StateMachine& machine, int layer, std::span<const Pose> rest);  // of the figure's nodes

    int StateIndex() const { return m_State; }
    const MachineState& Current() const;
    StateInfo Info(std::span<const float> parameters) const;
    int Changes() const { return m_Changes; }  // grows whenever a state begins

    void Begin(int state, float start);  // normalized, from the state's own start to its end
    void Reset();                        // to the entry state; nothing of before shows through

    // Lets the current state go on and says whether it is left now, for its end or for what it waits for.
    // `since`: how far into the step this state's share of it begins.
    Departure Advance(float seconds, float since, std::span<const float> parameters, StepRecord& record);

    const LayerPose& Sample(std::span<const float> parameters);
    const LayerPose& Hide();  // in place of a sample while nobody sees this layer

private:
    struct Blend {  // the two clips around a parameter's value
        const BlendedClip* First = nullptr;
        const BlendedClip* Second = nullptr;
        float Share = 0;  // of the second
    };
    Blend BlendAt(std::span<const float> parameters) const;
    float LengthOf(const Blend& blend) const;
    const Leave* ReadyToLeave(std::span<const float> parameters) const;
    void Record(const Blend& blend, double before, float since, StepRecord& record);
    struct Stretch {  // of normalized time that passes in one step
        double Before = 0, Until = 0;
        float Length = 0, Since = 0;  // seconds
    };
    void Hear(const ClipEvent& event, double time, const Stretch& stretch, StepRecord& record) const;
    double ForwardAt(double time, float length) const;
    void SampleClips(const Blend& blend);
    void SampleTracks(float length);
    void MixWithLast(float share);

    const StateMachine& m_Machine;
    const int m_Layer;
    const std::span<const Pose> m_Rest;
    int m_State = 0;
    int m_Changes = 0;
    double m_Time = 0;     // normalized
    double m_Played = 0;   // seconds
    double m_Heard = 0;    // events up to this normalized time are out
    float m_Faded = 0;     // seconds since the state began to show
    bool m_Shows = false;  // something was shown that the next state can fade out of
    LayerPose m_Pose;
    LayerPose m_Last;          // what was shown when the state began
    std::vector<Pose> m_Room;  // for the second clip of a blend
};

}  // namespace Ashvane::Engine
