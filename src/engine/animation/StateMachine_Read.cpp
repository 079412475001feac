/*
 * Turns the JSON of a machine into parameters, layers and states, and collects faults instead of
 * stopping at the first. Parameters are read before layers, because blends and conditions look
 * them up by name; within a layer all states are read before their successors, which are stored as
 * indices. Clips and tracks also fill lists shared by the whole machine as they are met: the
 * figure, its moved nodes, and the driven things and values. A name that can't be resolved adds a
 * fault and gives index 0, so reading can go on.
 */
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <initializer_list>
#include <utility>

#include "engine/animation/StateMachine.h"
#include "engine/assets/AssetFile.h"
#include "engine/assets/AssetReferences.h"
#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "engine/data/Plausible.h"
#include "engine/data/Read.h"

// Reads a state machine's file.

namespace Ashvane::Engine {

namespace {

using Names = std::initializer_list<std::string_view>;

// Keeps references to the machine and the faults, so both must outlive it.
class MachineReader {
public:
    MachineReader(StateMachine& machine, Faults& faults) : m_Machine(machine), m_Faults(faults) {}

    void Read(const Json& machine) {
        // The list may already hold faults from elsewhere, so only growth from here on counts.
        const std::size_t before = m_Faults.Texts.size();
        CheckKeys(machine, {"parameters", "behaviours", "layers"});
        ExpectList(machine["layers"], m_Faults);
        for (const auto& [name, value] : machine["parameters"].Members()) AddParameter(name, value);
        Take(machine, "behaviours", m_Machine.Behaviours);
        for (const Json& layer : machine["layers"].Items()) ReadLayer(layer);
        const bool isSound = m_Faults.Texts.size() == before;
        // A layer that was left out for its own fault would otherwise be reported a second time as
        // a missing one.
        if (m_Machine.Layers.empty() && isSound) m_Faults.Add(machine, "a machine needs a layer");
        if (isSound) CheckNumbersBelow(machine, m_Faults);
    }

    // Accepts `next` and `leave` as keys but doesn't resolve them: ReadLayer does that through
    // ReadSuccessors once all states of the layer exist.
    MachineState ReadState(const std::string& name, const Json& from) {
        CheckKeys(from,
                  {"clip", "blend", "tracks", "length", "loop", "next", "fade", "leave", "move", "events", "start"});
        for (const char* const list : {"tracks", "leave", "events", "move"}) ExpectList(from[list], m_Faults);
        MachineState state;
        state.Name = name;
        state.Id = NameHash(name);
        if (from.Has("clip")) AddClip({0, ReadClip(from["clip"]), {}}, state);
        if (from.Has("blend")) ReadBlend(from["blend"], state);
        for (const Json& track : from["tracks"].Items()) ReadTrack(track, state);
        Take(from, "events", state.Events);
        Take(from, "move", state.Move);
        Take(from, "start", state.Start);
        Take(from, "fade", state.Fade);
        Take(from, "loop", state.Loops);
        // Has to follow the clips and tracks, which give the default that an authored length then
        // replaces. A clip of 1.2 s and a track ending at 2 s make 2 s; a "length" of 1.5 makes it
        // 1.5 s.
        state.Length = LengthOf(state);
        Take(from, "length", state.Length);
        CheckRounds(from, state);
        return state;
    }

private:
    // A looping state reports its events in each round, so a frame with billions of rounds would never end.
    void CheckRounds(const Json& from, const MachineState& state) {
        constexpr float Shortest = 0.001f;  // seconds
        // A length of 0 passes, as it marks an empty state. A loop of 0.0005 s is reported.
        if (!state.Loops || state.Length <= 0 || state.Length >= Shortest) return;
        // Points at the authored length if there is one, otherwise at the state whose contents
        // gave the length.
        const Json& at = from.Has("length") ? from["length"] : from;
        m_Faults.Add(at, fmt::format("a state that loops must last {} s or longer", Shortest));
    }

    void CheckKeys(const Json& from, Names valid) {
        ExpectObject(from, m_Faults);
        for (const auto& [name, value] : from.Members()) {
            if (std::ranges::find(valid, name) != valid.end()) continue;
            m_Faults.AddUnknown(value, "there is no such setting", name, valid);
        }
    }

    // A missing key leaves the default of the target in place.
    void Take(const Json& from, std::string_view key, auto& into) {
        if (from.Has(key)) Engine::Read(from[key], into, m_Faults);
    }
    // Being no template, this overload wins for lists of clip events. The sort keeps the order
    // that MachineState promises, and events at the same time stay in file order.
    void Take(const Json& from, std::string_view key, std::vector<ClipEvent>& into) {
        for (const Json& event : from[key].Items()) into.push_back({ReadNumber(event.At(0)), event.At(1).ValueText()});
        std::ranges::stable_sort(into, {}, &ClipEvent::Time);
    }
    float ReadNumber(const Json& from) {
        float number = 0;
        Engine::Read(from, number, m_Faults);
        return number;
    }

    // The kind follows from the initial value: "trigger" makes a trigger that isn't set, true a
    // switch at 1, false a switch at 0, and the rest is read as a number.
    void AddParameter(const std::string& name, const Json& value) {
        using Kind = MachineParameter::Kind;
        const int id = NameHash(name);
        if (value.ValueText() == "trigger") {
            m_Machine.Parameters.push_back({id, Kind::Trigger, 0});
        } else if (value.IsBool()) {
            m_Machine.Parameters.push_back({id, Kind::Switch, value.Truth() ? 1.0f : 0.0f});
        } else {
            m_Machine.Parameters.push_back({id, Kind::Number, ReadNumber(value)});
        }
    }

    int Parameter(std::string_view name, const Json& at) {
        const int found = m_Machine.FindParameter(NameHash(name));
        if (found < 0) m_Faults.Add(at, "the machine has no parameter \"" + std::string(name) + "\"");
        return std::max(found, 0);
    }

    void ReadLayer(const Json& from) {
        CheckKeys(from, {"weight", "adds", "entry", "states"});
        MachineLayer layer;
        Take(from, "weight", layer.Weight);
        Take(from, "adds", layer.Adds);
        // A layer without an object of states is left out entirely.
        if (!ExpectObject(from["states"], m_Faults)) return m_Faults.Add(from, "a layer needs states");
        for (const auto& [name, state] : from["states"].Members()) layer.States.push_back(ReadState(name, state));
        // The first pass added one state for each member in the same order, so index i means the
        // same state in both lists. A second pass is needed because a state may name one that
        // comes later in the file.
        for (std::size_t i = 0; i < layer.States.size(); i++) {
            ReadSuccessors(from["states"].Members()[i].Value, layer, layer.States[i]);
        }
        layer.Entry = StateNamed(from, "entry", layer);
        m_Machine.Layers.push_back(std::move(layer));
    }

    // `next` is optional, but each entry of `leave` must have a `to`. Without `after` the time is
    // 0.
    void ReadSuccessors(const Json& from, const MachineLayer& layer, MachineState& state) {
        if (from.Has("next")) state.Next = StateNamed(from, "next", layer);
        for (const Json& entry : from["leave"].Items()) {
            CheckKeys(entry, {"to", "after", "when"});
            Leave leave{StateNamed(entry, "to", layer), 0, {}};
            Take(entry, "after", leave.After);
            for (const auto& [name, value] : entry["when"].Members()) {
                // Switches are stored as 0 or 1, so true becomes 1 and can be compared with the
                // parameter's value.
                const float wanted = value.IsBool() ? (value.Truth() ? 1.0f : 0.0f) : ReadNumber(value);
                leave.When.push_back({Parameter(name, value), wanted});
            }
            state.Leaves.push_back(std::move(leave));
        }
    }

    int StateNamed(const Json& from, const std::string& key, const MachineLayer& layer) {
        const std::string name = from[key].ValueText();
        const int found = layer.Find(NameHash(name));
        // Separate faults tell a missing key from a name that no state of the layer has.
        if (!from.Has(key)) {
            m_Faults.Add(from, "\"" + key + "\" is missing");
        } else if (found < 0) {
            m_Faults.Add(from[key], "the layer has no state \"" + name + "\"");
        }
        return std::max(found, 0);
    }

    // "models/Husk.glb#Idle". All clips of a machine must be from the same model.
    const ModelClip* ReadClip(const Json& from) {
        // Without a '#' find gives npos, and the whole text is taken as the model's name.
        const std::string text = from.ValueText(), name = text.substr(0, text.find('#'));
        Model* figure = m_Machine.Figure.Get();
        if (figure == nullptr || figure->Address != Detail::FindNamed<Model>(name)) {
            // A second model is a fault, but reading goes on with it, so that a wrong clip name is
            // reported as well.
            if (figure != nullptr) m_Faults.Add(from, "the machine plays clips of \"" + figure->Address + "\" already");
            figure = HoldNamed<Model>(name, from, m_Faults);
            if (figure == nullptr) return nullptr;
            m_Machine.Figure = figure;
        }
        const ModelClip* const clip =
            figure->FindClip(std::string_view(text).substr(std::min(name.size() + 1, text.size())));
        if (clip == nullptr) m_Faults.Add(from, "the model has no such clip");
        if (clip != nullptr) AddMovedNodes(*clip);
        return clip;
    }

    // A clip of a missing model is left out; the model was already logged.
    static void AddClip(BlendedClip clip, MachineState& state) {
        if (clip.Clip != nullptr) state.Clips.push_back(std::move(clip));
    }

    // Keeps the list sorted and free of duplicates after each clip: 2, 5 and then 5, 3 become 2,
    // 3, 5. The rig makes a joint for each entry, so a duplicate would be written twice.
    void AddMovedNodes(const ModelClip& clip) {
        std::vector<int>& moved = m_Machine.MovedNodes;
        for (const auto* tracks : {&clip.Positions, &clip.Rotations, &clip.Scales}) {
            for (const ModelClip::Track& track : *tracks) moved.push_back(track.Node);
        }
        std::ranges::sort(moved);
        moved.erase(std::ranges::unique(moved).begin(), moved.end());
    }

    void ReadBlend(const Json& from, MachineState& state) {
        CheckKeys(from, {"by", "clips"});
        state.BlendBy = Parameter(from["by"].ValueText(), from["by"]);
        for (const Json& entry : from["clips"].Items()) {  // [value, clip, events]
            BlendedClip clip{ReadNumber(entry.At(0)), ReadClip(entry.At(1)), {}};
            for (const Json& event : entry.At(2).Items()) {
                clip.Events.push_back({ReadNumber(event.At(0)), event.At(1).ValueText()});
            }
            AddClip(std::move(clip), state);
        }
        // The player blends the two clips next to the parameter's value, which needs them in order
        // of `At`. Clips with the same value stay in file order.
        std::ranges::stable_sort(state.Clips, {}, &BlendedClip::At);
        // Looks at the file's list rather than the state's, since clips that couldn't be found are
        // left out there and already have their own faults.
        if (from["clips"].Size() == 0) m_Faults.Add(from, "nothing to blend");
    }

    void ReadTrack(const Json& from, MachineState& state) {
        CheckKeys(from, {"path", "property", "keys"});
        ValueTrack track{ValueNamed(from["path"].ValueText(), from["property"]), {}};
        Engine::Read(from["keys"], track.Keys, m_Faults);
        state.Tracks.push_back(std::move(track));
    }

    // Gives the index of a driven value and adds it, and its thing, on first use. Tracks of
    // different states that move the same property of the same path thus share one value.
    // localPosition.x and localPosition.y of one path make one thing with two values, parts 0 and
    // 1.
    int ValueNamed(std::string path, const Json& property) {
        using Property = DrivenThing::Property;
        // The part numbers are places in the rig's four-part vector, so alpha is 3, behind r, g
        // and b.
        static constexpr std::array<std::pair<std::string_view, std::pair<Property, int>>, 13> Known{{
            {"localPosition.x", {Property::Position, 0}},
            {"localPosition.y", {Property::Position, 1}},
            {"localPosition.z", {Property::Position, 2}},
            {"localRotation.x", {Property::Rotation, 0}},
            {"localRotation.y", {Property::Rotation, 1}},
            {"localRotation.z", {Property::Rotation, 2}},
            {"localScale.x", {Property::Scale, 0}},
            {"localScale.y", {Property::Scale, 1}},
            {"localScale.z", {Property::Scale, 2}},
            {"tint.r", {Property::Tint, 0}},
            {"tint.g", {Property::Tint, 1}},
            {"tint.b", {Property::Tint, 2}},
            {"alpha", {Property::Tint, 3}},
        }};
        const std::string name = property.ValueText();
        const auto known = std::ranges::find(Known, name, [](const auto& entry) { return entry.first; });
        if (known == Known.end()) {
            m_Faults.Add(property, "tracks move localPosition, localRotation, localScale, tint and alpha");
            return 0;
        }
        const auto [what, part] = known->second;
        auto& things = m_Machine.DrivenThings;
        auto thing = std::ranges::find_if(
            things, [&](const DrivenThing& other) { return other.Path == path && other.What == what; });
        if (thing == things.end()) thing = things.insert(things.end(), {std::move(path), what});
        const int index = int(thing - things.begin());
        auto& values = m_Machine.DrivenValues;
        auto value = std::ranges::find_if(
            values, [&](const DrivenValue& other) { return other.Thing == index && other.Part == part; });
        if (value == values.end()) value = values.insert(values.end(), {index, part});
        return int(value - values.begin());
    }

    // Of several blended clips only the first counts, the one with the lowest `At`, as ReadBlend
    // has sorted them. Its pointer can't be null because AddClip drops such clips. Events and root
    // motion don't lengthen a state.
    static float LengthOf(const MachineState& state) {
        float length = 0;
        if (!state.Clips.empty()) length = state.Clips[0].Clip->Length;
        for (const ValueTrack& track : state.Tracks) length = std::max(length, track.Keys.LastTime());
        return length;
    }

    StateMachine& m_Machine;
    Faults& m_Faults;
};

}  // namespace

void StateMachine::Load(const AssetFile& file, Faults& faults) { Read(file.Tree(faults), faults); }

void StateMachine::Read(const Json& machine, Faults& faults) { MachineReader(*this, faults).Read(machine); }

// The empty state has index 0, which is also the default entry, so the machine begins at rest; the
// clip is state 1. The layer is put together by hand and keeps the default weight of 1.
std::shared_ptr<StateMachine> StateMachine::OfOneClip(const Json& state, Faults& faults) {
    auto machine = std::make_shared<StateMachine>();
    MachineReader reader(*machine, faults);
    MachineLayer layer;
    layer.States.push_back(MachineState{.Name = "Rest", .Id = NameHash("Rest")});
    layer.States.push_back(reader.ReadState("Clip", state));
    // Unlike in the reader's Read, a fault that was in the list before this call also skips the
    // check.
    if (!faults) CheckNumbersBelow(state, faults);
    machine->Layers.push_back(std::move(layer));
    return machine;
}

}  // namespace Ashvane::Engine
