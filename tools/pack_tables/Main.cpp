// pack_tables CONTENT OUT CATALOGUE...   packs the tables of CONTENT into OUT, once nothing is wrong with them.
//                                        The catalogues say which assets there are.
// pack_tables FILE                       prints packed tables as JSON, for scripts.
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

void Pack(const std::string& content, const std::string& out, std::span<const std::string> catalogues, Faults& faults) {
    AssetKinds assets;
    for (const std::string& catalogue : catalogues) AddAssets(catalogue, assets, faults);
    const std::string packed = PackTables(content + "/tables", assets, faults);
    if (faults) return;
    Write(out + "/TableData.bytes", packed, faults);
    Write(out + "/catalogue.json", Catalogue, faults);
}

}  // namespace

int main(int count, char** words) {
    const std::vector<std::string> arguments(words + 1, words + count);
    Faults faults;
    if (arguments.size() == 1) {
        fmt::print("{}\n", TablesAsJson(Files::Read(arguments[0]).value_or("")));
    } else if (arguments.size() > 2) {
        Pack(arguments[0], arguments[1], std::span(arguments).subspan(2), faults);
    } else {
        faults.Texts.emplace_back("pack_tables CONTENT OUT CATALOGUE... or pack_tables FILE");
    }
    if (faults) fmt::print(stderr, "{}\n", faults.Text());
    return faults ? 1 : 0;
}
