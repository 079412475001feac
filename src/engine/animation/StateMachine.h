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

// What a machine says in its file, ready to play. Times are seconds, indices lead into the lists of their owner.

struct MachineParameter {
    enum class Kind { Number, Switch, Trigger };
    int Id = 0;  // NameHash of its name
    Kind What = Kind::Number;
    float Value = 0;  // at first; a switch that is on is 1
};

// Something that tracks write, and where it is found below the animated object.
struct DrivenThing {
    enum class Property { Position, Rotation, Scale, Tint };  // Tint: r, g, b, and alpha as the fourth part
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
    float At = 0;  // the parameter's value at which only this clip shows
    const ModelClip* Clip = nullptr;
    std::vector<ClipEvent> Events;  // heard while this clip has most of the weight
};
struct ValueTrack {
    int Value = 0;  // which driven value
    Curve Keys;
};

struct Condition {
    int Parameter = 0;
    float Value = 0;  // switches must equal it, numbers reach it; a trigger must be set, and is spent
};
struct Leave {
    int To = 0;
    float After = 0;
    std::vector<Condition> When;
};

struct MachineState {
    std::string Name;
    int Id = 0;
    std::vector<BlendedClip> Clips;  // none, one, or several by rising `At`
    int BlendBy = -1;                // parameter
    std::vector<ValueTrack> Tracks;
    std::vector<ClipEvent> Events;  // by time
    Curve Move;                     // metres forward since the state began
    float Length = 0;               // 0: an empty state, which is at its end from the beginning; a blend's varies
    float Start = 0;                // normalized
    float Fade = 0;                 // how long it takes to show in full
    bool Loops = false;
    int Next = -1;  // follows at the end
    std::vector<Leave> Leaves;

    bool Empty() const { return Clips.empty() && Tracks.empty(); }
};

struct MachineLayer {
    float Weight = 1;
    int Entry = 0;
    std::vector<MachineState> States;

    int Find(int state) const;  // by id; -1 when it has no such state
};

// Which states a figure, door or sign has and how one leads to another.
class StateMachine : public Asset {
public:
    std::vector<MachineParameter> Parameters;
    std::vector<MachineLayer> Layers;
    std::vector<std::unique_ptr<StateBehaviour>> Behaviours;  // every animator has copies of them for each state

    Ref<Model> Figure;            // all clips are its
    std::vector<int> MovedNodes;  // of the figure, by any clip
    std::vector<DrivenThing> DrivenThings;
    std::vector<DrivenValue> DrivenValues;

    int FindParameter(int id) const;      // -1 when there is none
    std::string StateName(int id) const;  // of any layer; empty when there is none

    void Load(const AssetFile& file, Faults& faults) override;
    void Read(const Json& machine, Faults& faults);

    // Two states: at rest, and a clip that is written like a state.
    static std::shared_ptr<StateMachine> OfOneClip(const Json& state, Faults& faults);
};

}  // namespace Ashvane::Engine
