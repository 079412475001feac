/*
 * Measures the formatting of two values into a text and the evaluation of a curve with four keys.
 */
#include <benchmark/benchmark.h>

#include "engine/base/Curve.h"
#include "engine/base/Text.h"

namespace Ashvane::Engine {

namespace {

void FormatANumber(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(Format("{0:N0} / {1}", 1234567, 12.5f));
}
BENCHMARK(FormatANumber);

void SampleACurve(benchmark::State& state) {
    const Curve curve({{0, 0, 1, 1}, {1, 2, 0, 0}, {2, 1, 0, 0}, {3, 0, -1, -1}});
    float time = 0;
    for (auto _ : state) {
        benchmark::DoNotOptimize(curve(time));
        // Runs from 0 to just past 3 in about 300 steps, so that each stretch between the keys
        // gets its share.
        time = time > 3 ? 0 : time + 0.01f;
    }
}
BENCHMARK(SampleACurve);

}  // namespace

}  // namespace Ashvane::Engine
