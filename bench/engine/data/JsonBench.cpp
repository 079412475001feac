/*
 * Measures three ways through JSON with the same 2000 rows: from text to Json, from Json to
 * described structs, and from Json back to text. ManyRows makes the text by writing described
 * rows, so the input fits what ReadDescribedRows expects. Each benchmark prepares its input before
 * the loop.
 */
#include "engine/data/Json.h"

#include <benchmark/benchmark.h>

#include <string>

#include "engine/data/Read.h"

namespace Ashvane::Engine {
namespace {

struct Row {
    int Id = 0;
    std::string Name;
    std::vector<float> Values;
    bool Active = false;
    std::optional<double> Rate;
};

}  // namespace
}  // namespace Ashvane::Engine

DESCRIBE(Ashvane::Engine::Row, (), Id, Name, Values, Active, Rate);

namespace Ashvane::Engine {
namespace {

std::string ManyRows() {
    std::vector<Row> rows;
    rows.reserve(2000);
    // The braces fill the members in the order of their declaration, so a new order in Row has to
    // be followed here.
    for (int i = 0; i < 2000; ++i) rows.push_back({i, "Row number " + std::to_string(i), {0.1f, 2, 3.25f}, true, 0.7});
    return Write(rows).Text(2);
}

void ParseJson(benchmark::State& state) {
    const std::string text = ManyRows();
    Faults faults;
    for (auto _ : state) benchmark::DoNotOptimize(Json::Parse(text, "rows.json", faults));
    state.SetBytesProcessed(state.iterations() * std::int64_t(text.size()));
}
BENCHMARK(ParseJson)->Unit(benchmark::kMillisecond);

void ReadDescribedRows(benchmark::State& state) {
    Faults faults;
    const Json json = Json::Parse(ManyRows(), "rows.json", faults);
    for (auto _ : state) {
        // New in each iteration, so the time includes the memory for the rows and its release.
        std::vector<Row> rows;
        Read(json, rows, faults);
        benchmark::DoNotOptimize(rows);
    }
    // Has to equal the number of rows in ManyRows, or the rate of rows per second is wrong.
    state.SetItemsProcessed(state.iterations() * 2000);
}
BENCHMARK(ReadDescribedRows)->Unit(benchmark::kMillisecond);

void WriteJson(benchmark::State& state) {
    Faults faults;
    const Json json = Json::Parse(ManyRows(), "rows.json", faults);
    for (auto _ : state) benchmark::DoNotOptimize(json.Text());
    // Measures the length of the text that the loop writes. That of ManyRows comes from Text(2)
    // and may be longer or shorter.
    state.SetBytesProcessed(state.iterations() * std::int64_t(json.Text().size()));
}
BENCHMARK(WriteJson)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Ashvane::Engine
