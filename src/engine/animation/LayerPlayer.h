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

// Clip events and root motion of one step, reported after it.
struct StepRecord {
    struct Heard {
        float When = 0;  // seconds since the step began
        std::string Event;
    };
    float Forward = 0;  // root motion in metres
    std::vector<Heard> Events;
};

// Why and where to a state is left.
struct Departure {
    const Leave* For = nullptr;  // the transition taken; nullptr when the state has ended
    int To = -1;                 // next state; -1: the current one goes on
    float Overshoot = 0;         // seconds that belong to the successor
};

// The pose of a layer, and how far it covers the layers below.
struct LayerPose {
    std::vector<Pose> Nodes;  // poses of the figure's nodes, all with the same cover
    float NodeCover = 0;
    std::vector<float> Values;  // one for each of the machine's driven values
    std::vector<float> ValueCovers;
};

// Plays one layer of a machine: its current state, the time in it, and its pose.
class LayerPlayer {
public:
    // `rest`: the authored poses of the figure's nodes
    LayerPlayer(const StateMachine& machine, int layer, std::span<const Pose> rest);

    int StateIndex() const { return m_State; }
    const MachineState& Current() const;
    StateInfo Info(std::span<const float> parameters) const;
    int Changes() const { return m_Changes; }  // grows when a state begins

    void Begin(int state, float start);  // `start`: 0 is the state's own start, 1 its end
    void Reset();                        // goes to the entry state without a fade

    // Advances the current state and says whether it ends now or a transition leaves it. `since`: seconds of the step
    // that passed before this state began.
    Departure Advance(float seconds, float since, std::span<const float> parameters, StepRecord& record);

    const LayerPose& Sample(std::span<const float> parameters);
    const LayerPose& Hide();  // call instead of Sample while the layer has no weight

private:
    struct Blend {  // the two clips next to the parameter's value
        const BlendedClip* First = nullptr;
        const BlendedClip* Second = nullptr;
        float Share = 0;  // weight of the second clip
    };
    Blend BlendAt(std::span<const float> parameters) const;
    float LengthOf(const Blend& blend) const;
    const Leave* ReadyToLeave(std::span<const float> parameters) const;
    void Record(const Blend& blend, double before, float since, StepRecord& record);
    struct Stretch {  // the part of a state that one step plays, in normalized time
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
    double m_Heard = 0;    // normalized time up to which clip events were reported
    float m_Faded = 0;     // seconds since the state began to show
    bool m_Shows = false;  // a pose was shown, so that the next state can fade in from it
    LayerPose m_Pose;
    LayerPose m_Last;          // the pose when the state began, to fade from
    std::vector<Pose> m_Room;  // buffer for the second clip of a blend
};

}  // namespace Ashvane::Engine
