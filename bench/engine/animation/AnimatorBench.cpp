/*
 * Measures one animation step for a hundred figures that share one model and one state machine.
 * FillFigure builds the joints and two clips in memory, and the machine is read from JSON that
 * blends these clips by the parameter Speed. Each figure gets its own joints and Animator, and the
 * clock advances before each step. The animators only point to the machine, and the machine to the
 * model, so both stay in place during the loop.
 */
#include "engine/animation/Animator.h"

#include <benchmark/benchmark.h>

#include <cmath>

#include "engine/animation/Animation.h"
#include "engine/animation/StateMachine.h"
#include "engine/assets/JointObjects.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Text.h"
#include "engine/loop/Clocks.h"
#include "engine/scene/Objects.h"

using namespace Ashvane::Engine;

namespace {

// A figure with as many joints, tracks and keys as those of the game.
void FillFigure(Model& model) {
    model.Address = "models/Figure.glb";
    for (int i = 0; i < 22; i++) {
        // Joints 0 and 1 get the parent -1, joints 2 and 3 get 1, joints 4 and 5 get 2. So each
        // parent that is an index comes before its children.
        model.Nodes.push_back(
            {.Name = "joint" + std::to_string(i), .Parent = i / 2 - (i < 2), .Rest = {.Position = {0, 0.2f, 0}}});
    }
    for (const char* name : {"Idle", "Run"}) {
        ModelClip clip{.Name = name, .Length = 1};
        for (int row = 0; row < 11; row++) {
            // A row is the index of its first time and its number of keys, so it has to be added
            // before its times: row 0 is {0, 6}, row 1 is {6, 7}. The last key, (5 + row) / (5 +
            // row), falls exactly on the clip's length of 1.
            clip.Rows.push_back({int(clip.Times.size()), 6 + row});
            for (int key = 0; key < 6 + row; key++) clip.Times.push_back(float(key) / float(5 + row));
        }
        for (int joint = 0; joint < 22; joint++) {
            // Two joints share a row of times, 0 and 1 the first, 20 and 21 the last, but each has
            // its own rotations. Their number has to equal the row's number of keys.
            const int row = joint / 2;
            clip.Rotations.push_back({joint, row, int(clip.Quaternions.size())});
            for (int key = 0; key < 6 + row; key++) {
                clip.Quaternions.push_back(AngleAxis(30 * std::sin(float(key + joint)), {1, 0, 0}));
            }
        }
        model.Clips.push_back(clip);
    }
}

// range(0): blend of each figure between standing (0) and running (1)
void HundredAnimatorsWithTheirJoints(benchmark::State& state) {
    const WorldState world;
    Model model;
    FillFigure(model);
    StateMachine machine;
    machine.Figure = &model;
    Faults faults;
    // The clips are written as the model's address, # and the clip's name, so a new name in
    // FillFigure has to be changed here too.
    machine.Read(Json::Parse(R"({ "parameters": { "Speed": 0 }, "layers": [
        { "entry": "Walk", "states": { "Walk": { "loop": true, "blend": {
            "by": "Speed", "clips": [[0, "models/Figure.glb#Idle"], [1, "models/Figure.glb#Run"]] } } } },
        { "entry": "Empty", "weight": 0, "states": { "Empty": {} } } ] })",
                             "bench", faults),
                 faults);
    std::vector<Transform*> hands;
    for (int i = 0; i < 100; i++) {
        SceneObject& figure = CreateObject("Figure");
        AddJoints(model, figure);
        Animator& animator = figure.Add<Animator>();
        animator.Machine = &machine;
        // Benchmark arguments are integers, so the blend is given in hundredths: 50 sets Speed to
        // 0.5, midway between the two clips.
        animator.SetFloat(NameHash("Speed"), float(state.range(0)) / 100);
        // Collects 100 x 22 transforms beforehand, so that no search by name takes place in the
        // loop.
        for (const ModelNode& node : model.Nodes) hands.push_back(&figure.Find(node.Name)->GetTransform());
    }
    for (auto _ : state) {
        PerWorld<Clocks>().Advance(0.016f);
        Animation::Step();
        state.PauseTiming();  // reads each pose, as the renderer does, so that the next step has to update it
        for (const Transform* hand : hands) benchmark::DoNotOptimize(hand->Position());
        state.ResumeTiming();
    }
}
BENCHMARK(HundredAnimatorsWithTheirJoints)->Arg(0)->Arg(50)->Unit(benchmark::kMicrosecond);

}  // namespace
