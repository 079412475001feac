/*
 * Measures physics queries, character moves and trigger reports in a room of 500 random bodies.
 * Each benchmark builds its Room first and then goes round its 256 prepared places and directions,
 * so that no random numbers are drawn in the loop and the result is a mean over many spots. Two of
 * them also report how much a query finds on average, which shows whether the room is as full as
 * intended.
 */
#include <benchmark/benchmark.h>

#include <array>
#include <vector>

#include "engine/base/PerWorld.h"
#include "engine/base/Random.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Passes.h"

namespace Ashvane::Engine {

namespace {

// Has all bits set, so as a mask it leaves out no layer.
constexpr int All = -1;

// A full room: 500 bodies of all kinds on 40 by 40 metres, and 500 places and directions for queries.
class Room {
public:
    Room() {
        for (int i = 0; i < 500; i++) {
            SceneObject& object = CreateObject("Body");
            object.GetTransform().SetPose(Somewhere(20), AngleAxis(Random::Float(0, 360), {0, 1, 0}));
            // Of four bodies in a row one is a sphere, one a capsule and two are boxes, which
            // makes 125, 125 and 250. ReportTriggersOf100Characters relies on the spheres having
            // the indices 0, 4, 8 and so on.
            if (i % 4 == 0) object.Add<SphereCollider>();
            if (i % 4 == 1) object.Add<CapsuleCollider>();
            if (i % 4 >= 2) object.Add<BoxCollider>().Size = {Random::Float(0.5f, 2), 2, Random::Float(0.5f, 2)};
            Bodies.push_back(&object);
        }
        for (Vector3& place : Places) place = Somewhere(15);
        // Turning the forward vector about the vertical axis keeps each direction level and of
        // length 1, so the distances given to the queries are metres.
        for (Vector3& way : Ways) way = AngleAxis(Random::Float(0, 360), {0, 1, 0}) * Vector3{0, 0, 1};
    }
    static Vector3 Somewhere(float reach) { return {Random::Float(-reach, reach), 1, Random::Float(-reach, reach)}; }

    std::vector<SceneObject*> Bodies;
    std::array<Vector3, 256> Places, Ways;

private:
    WorldState m_World;
};

// Aim: 1 us at most.
void CastARayOf10Metres(benchmark::State& state) {
    const Room room;
    std::array<Hit, 4> hits;
    std::size_t i = 0, found = 0;
    for (auto _ : state) {
        // Starts again at 0 after 255. As i goes up once for each query, it is also their number
        // when the loop ends, by which the count of hits is divided.
        const std::size_t at = i++ % room.Places.size();
        found += Physics::Raycast(room.Places[at], room.Ways[at], 10, All, hits);
    }
    state.counters["found"] = static_cast<double>(found) / static_cast<double>(i);
}
BENCHMARK(CastARayOf10Metres);

void SweepABallOver10Metres(benchmark::State& state) {
    const Room room;
    std::array<Hit, 32> hits;
    std::size_t i = 0;
    for (auto _ : state) {
        const std::size_t at = i++ % room.Places.size();
        benchmark::DoNotOptimize(Physics::SphereCast(room.Places[at], 0.3f, room.Ways[at], 10, All, hits));
    }
}
BENCHMARK(SweepABallOver10Metres);

void SweepABoxOverOneMetre(benchmark::State& state) {
    const Room room;
    std::array<Hit, 32> hits;
    std::size_t i = 0;
    for (auto _ : state) {
        const std::size_t at = i++ % room.Places.size();
        // Turns the box to face the way it is swept.
        benchmark::DoNotOptimize(Physics::BoxCast(room.Places[at], {0.2f, 0.2f, 0.2f}, LookRotation(room.Ways[at]),
                                                  room.Ways[at], 1, All, hits));
    }
}
BENCHMARK(SweepABoxOverOneMetre);

// Aim: 3 us at most.
void Find32BodiesAround(benchmark::State& state) {
    const Room room;
    std::array<Ref<Collider>, 32> bodies;
    std::size_t i = 0, found = 0;
    for (auto _ : state) {
        const std::size_t at = i++ % room.Places.size();
        // Counts colliders found within 5.5 metres; the array has room for 32.
        found += Physics::OverlapSphere(room.Places[at], 5.5f, All, bodies);
    }
    state.counters["found"] = static_cast<double>(found) / static_cast<double>(i);
}
BENCHMARK(Find32BodiesAround);

// The additional cost of a query after a body has moved.
void MoveABodyAndCastARay(benchmark::State& state) {
    const Room room;
    std::array<Hit, 4> hits;
    std::size_t i = 0;
    for (auto _ : state) {
        const std::size_t at = i++ % room.Places.size();
        // Moves a body by 1 cm before each ray. Only the first 256 of the 500 bodies are used, and
        // each keeps its own direction, so it is 1 metre away from its start after 100 rounds.
        room.Bodies[at]->GetTransform().Translate(room.Ways[at] * 0.01f);
        benchmark::DoNotOptimize(Physics::Raycast(room.Places[at], room.Ways[at], 10, All, hits));
    }
}
BENCHMARK(MoveABodyAndCastARay);

void MoveACharacterAmongBodies(benchmark::State& state) {
    const Room room;
    SceneObject& hero = CreateObject("Hero");
    auto& controller = hero.Add<CharacterController>();
    std::size_t i = 0;
    for (auto _ : state) {
        const std::size_t at = i++ % room.Places.size();
        // i is already one ahead of the index used: the first placing happens at i = 32 with place
        // 31. Putting the character back every 32 moves keeps it from walking out of the room, as
        // it covers at most 3.2 metres in between.
        if (i % 32 == 0) hero.GetTransform().SetPosition(room.Places[at]);
        // The direction changes only every 32 moves, so just the first 8 are used and the
        // character walks on instead of trembling on the spot.
        controller.Move(room.Ways[at / 32] * 0.1f);
    }
}
BENCHMARK(MoveACharacterAmongBodies);

void ReportTriggersOf100Characters(benchmark::State& state) {
    const Room room;
    // Picks every fourth body, which are the spheres, so 125 triggers lie among the solid bodies.
    for (std::size_t i = 0; i < room.Bodies.size(); i += 4) room.Bodies[i]->Get<Collider>()->IsTrigger = true;
    PerWorld<Passes>().RunStarts();
    for (int i = 0; i < 100; i++) {
        SceneObject& figure = CreateObject("Figure");
        figure.GetTransform().SetPosition(room.Places[i]);
        figure.Add<CharacterController>();
    }
    // Nothing moves between the calls, so this is the cost of a settled state and not of
    // characters that enter or leave.
    for (auto _ : state) Physics::ReportTriggers();
}
BENCHMARK(ReportTriggersOf100Characters);

}  // namespace

}  // namespace Ashvane::Engine
