/*
 * Measures how long the shadow map of the ground takes to be drawn anew. The pillar is built by
 * hand as a ring of vertices, and a frame is filled with one floor and forty pillars that point to
 * the two models. Each iteration turns the sun a little before it updates the map.
 */
#include <benchmark/benchmark.h>

#include "engine/render/GroundShadowMap.h"

using namespace Ashvane::Engine;

namespace {

// The shadows of a room: 40 pillars of 64 triangles on a floor of 40 x 40 m.
void DrawsTheShadowsOfARoom(benchmark::State& state) {
    Model floor, pillar;
    // The reach is a centre and half a size: the floor is 40 metres wide with its top at 0, and
    // the pillar below goes from 0 to 3, as its vertices do.
    floor.Reach = {{0, -0.5f, 0}, {20, 0.5f, 20}};
    floor.Meshes.resize(1);
    pillar.Reach = {{0, 1.5f, 0}, {0.5f, 1.5f, 0.5f}};
    MeshPart side;
    for (int corner = 0; corner < 32; corner++) {
        // The step is a 32nd of a full turn in radians.
        const float angle = float(corner) * 0.19635f, x = 0.5f * std::cos(angle), z = 0.5f * std::sin(angle);
        side.Positions.insert(side.Positions.end(), {{x, 0, z}, {x, 3, z}});
        // Each corner adds a lower vertex with an even index and an upper one after it. The
        // remainder closes the ring: corner 31 has the vertices 62 and 63, and its next one is 64
        // % 64 = 0.
        const auto at = std::uint32_t(2 * corner), next = (at + 2) % 64;
        side.Indices.insert(side.Indices.end(), {at, next, at + 1, next, next + 1, at + 1});
    }
    pillar.Meshes = {{"", {side}}};

    FrameData frame;
    frame.SceneSun = {{1, -1, 0}, {}};
    const auto stand = [&](const Model& model, Vector3 place) {
        Figure& figure = frame.Figures.emplace_back();
        // Taken after the figure was added, so the numbers start at 1 and none occurs twice.
        figure.Id = int(frame.Figures.size());
        figure.Shape = &model;
        figure.World = FromPose(place, {}, {1, 1, 1});
        figure.Surfaces.resize(1);
    };
    stand(floor, {});
    // Eight columns and five rows, 4 metres apart: x from -14 to 14, z from -8 to 8.
    for (int i = 0; i < 40; i++) stand(pillar, {float(i % 8) * 4 - 14, 0, float(i / 8) * 4 - 8});

    GroundShadowMap ground;
    for (auto _ : state) {
        frame.SceneSun.Direction.z = frame.SceneSun.Direction.z == 0 ? 0.1f : 0;  // so that the picture is drawn anew
        benchmark::DoNotOptimize(ground.Update(frame));
    }
}
BENCHMARK(DrawsTheShadowsOfARoom)->Unit(benchmark::kMillisecond);

}  // namespace
