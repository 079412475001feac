/*
 * Measures navigation in a furnished room: building the meshes, finding a path, sampling a point
 * and moving a hundred agents. Room makes the colliders in a world of its own and then raises the
 * scene event that starts a build. Sampling once for each agent type brings in the rest of that
 * work, which one benchmark counts and the other leaves out. Each benchmark makes its Room before
 * the loop.
 */
#include <benchmark/benchmark.h>

#include "engine/assets/SceneChanges.h"
#include "engine/base/Random.h"
#include "engine/loop/Clocks.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationSettings.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/scene/Objects.h"

namespace Ashvane::Engine {

namespace {

// A typical room of the game: 10 by 10 tiles of 4 metres, walls, 12 pillars, and four agent types.
class Room {
public:
    // The order matters: layers and agent types first, then the colliders, and the build last,
    // when everything it has to cover is there.
    Room() {
        SetLayers({"Default", "Monster"});
        Navigation::Use({.Areas = {"Walkable"},
                         .Agents = {{"Humanoid", 0.4f, 1.7f}, {"0.5", 0.5f, 2}, {"0.9", 0.9f, 2}, {"1.2", 1.2f, 2}},
                         .Layers = {LayerMask(0)}});
        for (int tile = 0; tile < 100; tile++) {
            // The centres run from -18 to 18, so the floor reaches from -20 to 20. Tile 37 lies at
            // x = 7 * 4 - 18 = 10 and z = 3 * 4 - 18 = -6. Half of the height 1.1 above -0.55 puts
            // the surface at 0.
            AddBox({static_cast<float>(tile % 10) * 4 - 18, -0.55f, static_cast<float>(tile / 10) * 4 - 18},
                   {4, 1.1f, 4});
        }
        // Half of the thickness 0.4 inside 20.2 puts the inner faces at 20, the edge of the floor.
        for (const float side : {-20.2f, 20.2f}) {
            AddBox({side, 2, 0}, {0.4f, 4, 40});
            AddBox({0, 2, side}, {40, 4, 0.4f});
        }
        for (int i = 0; i < 12; i++) {
            auto& pillar = CreateObject("Pillar").Add<CapsuleCollider>();
            // The centre at half the height lets the pillar stand on the floor.
            pillar.Center = {0, 2.5f, 0}, pillar.Radius = 0.66f, pillar.Height = 5;
            pillar.GetTransform().SetPosition(Somewhere(15));
        }
        Build();
    }
    static void AddBox(Vector3 center, Vector3 size) {
        SceneObject& object = CreateObject("Box");
        object.GetTransform().SetPosition(center);
        object.Add<BoxCollider>().Size = size;
    }
    static Vector3 Somewhere(float reach) { return {Random::Float(-reach, reach), 0, Random::Float(-reach, reach)}; }
    // Acts on the current world, so a Room has to be alive when it is called.
    static void Build() { PerWorld<SceneChanges>().Standing.Raise(PerWorld<Scenes>().Current()); }

private:
    // Made before the body of the constructor runs, which creates its objects in it.
    WorldState m_World;
};

void BuildTheMeshesOfARoom(benchmark::State& state) {
    const Room room;
    for (auto _ : state) {
        Room::Build();
        for (int type = 0; type < Navigation::AgentTypeCount(); type++) Navigation::Sample({}, 1, {type});
    }
}

// The part of the work that blocks the frame of a scene change.
void BeginToBuildTheMeshesOfARoom(benchmark::State& state) {
    const Room room;
    for (auto _ : state) {
        Room::Build();
        state.PauseTiming();
        // Still done, though not measured, so that each iteration starts with the previous build
        // completed.
        for (int type = 0; type < Navigation::AgentTypeCount(); type++) Navigation::Sample({}, 1, {type});
        state.ResumeTiming();
    }
}
BENCHMARK(BeginToBuildTheMeshesOfARoom)->Unit(benchmark::kMillisecond)->UseRealTime();
// Counts the processor time of all threads, not only that of the thread that runs the loop.
BENCHMARK(BuildTheMeshesOfARoom)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

// Aim: 20 us at most.
void FindAPathAcrossARoom(benchmark::State& state) {
    const Room room;
    // From near one corner to near the opposite one, about 49.5 metres in a straight line.
    for (auto _ : state) benchmark::DoNotOptimize(Navigation::Path({-18, 0, -17}, {18, 0, 17}, {}));
}
BENCHMARK(FindAPathAcrossARoom);

void SampleTheNearestPoint(benchmark::State& state) {
    const Room room;
    // One random place for the whole run, so the result depends on how near it is to a pillar or
    // wall.
    const Vector3 place = Room::Somewhere(15);
    for (auto _ : state) benchmark::DoNotOptimize(Navigation::Sample(place, 1, {}));
}
BENCHMARK(SampleTheNearestPoint);

// Aim: 0.2 ms at most. The agents walk all over the room and have to avoid each other.
void Step100Agents(benchmark::State& state) {
    const Room room;
    std::vector<NavAgent*> agents;
    for (int i = 0; i < 100; i++) {
        SceneObject& object = CreateObject("Monster");
        object.Layer = 1;
        object.GetTransform().SetPosition(Room::Somewhere(18));
        agents.push_back(&object.Add<NavAgent>());
        // The second agent type in the list of Room, with the sizes 0.5 and 2.
        agents.back()->AgentType = 1;
    }
    for (auto _ : state) {
        state.PauseTiming();
        for (NavAgent* agent : agents) {
            // Gives a new goal to an agent that has arrived or has no path. The negated comparison
            // is also true if the distance is not a number, which a plain <= would miss.
            if (!(agent->RemainingDistance() > 0.1f) || !agent->HasPath()) agent->SetDestination(Room::Somewhere(18));
        }
        // Gives each step 20 ms to move in. Like the choice of goals, it stays outside the
        // measured time.
        PerWorld<Clocks>().Advance(0.02f);
        state.ResumeTiming();
        Navigation::MoveAgents();
    }
}
BENCHMARK(Step100Agents)->Unit(benchmark::kMicrosecond);

}  // namespace

}  // namespace Ashvane::Engine
