#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/StateBehaviour.h"
#include "engine/assets/Asset.h"
#include "engine/assets/Model.h"
#include "engine/base/Curve.h"
#include "engine/base/Ref.h"
#include "engine/data/Json.h"

namespace Ashvane::Engine {

// The data of a state machine's file. Times are in seconds, indices refer to the lists of the owner.

struct MachineParameter {
    enum class Kind { Number, Switch, Trigger };
    int Id = 0;  // NameHash of its name
    Kind What = Kind::Number;
    float Value = 0;  // initial value; a switch is 0 or 1
};

// A property that tracks write, and the path of its object below the animated one.
struct DrivenThing {
    enum class Property { Position, Rotation, Scale, Tint };  // Tint: r, g, b and alpha
    std::string Path;                                         // "." is the object itself
    Property What = Property::Position;
};
struct DrivenValue {
    int Thing = 0, Part = 0;
};

struct ClipEvent {
    float Time = 0;
    std::string Name;
};
struct BlendedClip {
    float At = 0;  // the parameter's value at which this clip has all the weight
    const ModelClip* Clip = nullptr;
    std::vector<ClipEvent> Events;  // reported only while this clip has most of the weight
};
struct ValueTrack {
    int Value = 0;  // index of the driven value
    Curve Keys;
};

struct Condition {
    int Parameter = 0;
    // Switches must equal it, numbers must be at least this; a trigger must be set, and is reset by the transition.
    float Value = 0;
};
struct Leave {
    int To = 0;
    float After = 0;
    std::vector<Condition> When;
};

struct MachineState {
    std::string Name;
    int Id = 0;
    std::vector<BlendedClip> Clips;  // none, one, or several sorted by `At`
    int BlendBy = -1;                // index of the parameter that blends the clips; -1: none
    std::vector<ValueTrack> Tracks;
    std::vector<ClipEvent> Events;  // sorted by time
    Curve Move;                     // root motion: metres forward since the state began
    float Length = 0;  // 0: an empty state, which ends at once. The length of a blend depends on its parameter
    float Start = 0;   // normalized time at which the state begins
    float Fade = 0;    // seconds of fading in
    bool Loops = false;
    int Next = -1;  // state that follows at the end; -1: none
    std::vector<Leave> Leaves;

    bool Empty() const { return Clips.empty() && Tracks.empty(); }
};

struct MachineLayer {
    float Weight = 1;
    bool Adds = false;  // its clips bend the pose of the layers below, by as much as they leave the figure's rest pose
    int Entry = 0;
    std::vector<MachineState> States;

    int Find(int state) const;  // index of the state with this id; -1 when unknown
};

// An authored state machine: the states of a figure, door or sign and the transitions between them.
class StateMachine : public Asset {
public:
    std::vector<MachineParameter> Parameters;
    std::vector<MachineLayer> Layers;
    std::vector<std::unique_ptr<StateBehaviour>> Behaviours;  // each animator copies them for each state

    Ref<Model> Figure;            // the model that all clips come from
    std::vector<int> MovedNodes;  // nodes that any clip moves
    std::vector<DrivenThing> DrivenThings;
    std::vector<DrivenValue> DrivenValues;

    int FindParameter(int id) const;      // -1 when there is none
    std::string StateName(int id) const;  // searches all layers; "" when unknown

    void Load(const AssetFile& file, Faults& faults) override;
    void Read(const Json& machine, Faults& faults);

    // A machine with two states: an empty one, and a clip that is authored like a state.
    static std::shared_ptr<StateMachine> OfOneClip(const Json& state, Faults& faults);
};

}  // namespace Ashvane::Engine
