// pack_tables CONTENT OUT   packs the tables of CONTENT into the folder OUT. Mistakes go to OUT/faults.json: the game
//                           reports them together with all other mistakes of the content.
// pack_tables FILE          prints packed tables as JSON, for scripts.
#include <fmt/format.h>

#include <cstdio>
#include <vector>

#include "PackTables.h"
#include "data/tables/DescribeTable.h"
#include "engine/data/Json.h"
#include "engine/files/Files.h"

using namespace Ashvane::Engine;

namespace {

void Write(const std::string& path, std::string_view bytes, Faults& faults) {
    const Files::Outcome outcome = Files::Write(path, bytes);
    if (!outcome.Good) faults.Texts.push_back(outcome.Text);
}

// Lists the files for which the build packs the tables again. The folder is among them, since a file that is added may
// have an old date. While there are mistakes, the list has a file that never exists, "mended": the tables are then
// packed with every build.
void WriteSources(const std::string& content, const std::string& out, bool isSound, Faults& faults) {
    const auto marked = [](std::string path) {
        for (std::size_t i = 0; (i = path.find_first_of(" $", i)) != path.npos; i += 2) {
            path.insert(i, path[i] == '$' ? "$" : "\\");
        }
        return path;
    };
    std::string sources = marked(out + "/catalogue.json") + ": " + marked(content + "/tables");
    Tables::Table all;
    Tables::ForEachTable(all, [&](std::string_view name, const auto&) {
        sources += " " + marked(fmt::format("{}/tables/{}.csv", content, name));
    });
    if (!isSound) sources += " " + marked(out + "/mended");
    Write(out + "/sources.d", sources + "\n", faults);
}

// Without `Rows`, "TableData" is missing, and the game reports that it can't start.
void Pack(const std::string& content, const std::string& out, Faults& faults) {
    Faults mistakes;
    const PackedTables tables = PackTables(content + "/tables", mistakes);
    WriteSources(content, out, !mistakes, faults);
    Json entries = Json::Array({});
    const auto add = [&](const char* address, const std::string& bytes) {
        const std::string file = std::string(address) + ".bytes";
        Write(out + "/" + file, bytes, faults);
        entries.Add(Json::Object({{"address", address}, {"kind", "bytes"}, {"file", file}}));
    };
    if (!tables.Rows.empty()) add("TableData", tables.Rows);
    add("TableNames", tables.Names);
    Json list = Json::Array({});
    for (const std::string& mistake : mistakes.Texts) list.Add(mistake);
    Write(out + "/faults.json", list.Text(1), faults);
    Write(out + "/catalogue.json", entries.Text(1), faults);
}

}  // namespace

int main(int count, char** words) {
    const std::vector<std::string> arguments(words + 1, words + count);
    Faults faults;
    if (arguments.size() == 1) {
        fmt::print("{}\n", TablesAsJson(Files::Read(arguments[0]).value_or("")));
    } else if (arguments.size() == 2) {
        Pack(arguments[0], arguments[1], faults);
    } else {
        faults.Texts.emplace_back("pack_tables CONTENT OUT or pack_tables FILE");
    }
    if (faults) fmt::print(stderr, "{}\n", faults.Text());
    return faults ? 1 : 0;
}
