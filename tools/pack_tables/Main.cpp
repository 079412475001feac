// pack_tables CONTENT OUT CATALOGUE...
// Packs the tables of CONTENT into OUT once nothing is wrong with them. The catalogues say which assets there are.
#include <fmt/format.h>

#include <cstdio>
#include <span>
#include <vector>

#include "PackTables.h"
#include "engine/files/Files.h"

using namespace Ashvane::Engine;

namespace {

constexpr std::string_view Catalogue = R"([
  {"address": "TableData", "kind": "bytes", "file": "TableData.bytes"}
]
)";

void Write(const std::string& path, std::string_view bytes, Faults& faults) {
    const Files::Outcome outcome = Files::Write(path, bytes);
    if (!outcome.Good) faults.Texts.push_back(outcome.Text);
}

}  // namespace

int main(int count, char** words) {
    const std::vector<std::string> arguments(words + 1, words + count);
    if (arguments.size() < 3) {
        fmt::print(stderr, "pack_tables CONTENT OUT CATALOGUE...\n");
        return 2;
    }
    Faults faults;
    AssetKinds assets;
    for (const std::string& catalogue : std::span(arguments).subspan(2)) AddAssets(catalogue, assets, faults);
    const std::string packed = PackTables(arguments[0] + "/tables", assets, faults);
    if (!faults) {
        Write(arguments[1] + "/TableData.bytes", packed, faults);
        Write(arguments[1] + "/catalogue.json", Catalogue, faults);
    }
    if (faults) fmt::print(stderr, "{}\n", faults.Text());
    return faults ? 1 : 0;
}
