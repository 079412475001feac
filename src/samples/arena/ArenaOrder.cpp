#include "samples/arena/ArenaOrder.h"

#include <fmt/format.h>

#include "core/assets/AddressDefine.h"
#include "data/tables/TableReader.h"
#include "engine/assets/DataAssets.h"
#include "engine/assets/Held.h"
#include "engine/base/Log.h"
#include "engine/data/Json.h"

namespace Ashvane {

namespace {

// Says which ids there are when this one isn't among them.
template <class Row> void Check(int id, const char* kind, const std::vector<Row>& rows, Engine::Faults& faults) {
    std::vector<std::string> ids;
    for (const Row& row : rows) {
        if (row.ID == id) return;
        ids.push_back(fmt::to_string(row.ID));
    }
    faults.AddUnknown({}, fmt::format("There is no {} {}", kind, id), fmt::to_string(id),
                      std::vector<std::string_view>(ids.begin(), ids.end()));
}

}  // namespace

bool ArenaOrder::Take() const {
    Engine::PerWorld<ArenaOrder>() = *this;
    const auto file = Engine::Held<Engine::BytesAsset>::Now(AddressDefine::DataTableConfig);
    if (IsEmpty() || !file) return true;
    Tables::Table table;
    Tables::TableReader reader(file->Bytes);
    table.Deserialize(reader);
    Engine::Faults faults;
    if (Hero != 0) Check(Hero, "hero", table.Role, faults);
    for (const int id : Wishes) Check(id, "wish", table.GodWish, faults);
    for (const int id : Buffs) Check(id, "buff", table.Buff, faults);
    for (const int id : Monsters) Check(id, "monster", table.Monster, faults);
    for (const std::string& text : faults.Texts) Engine::Log::Write(Engine::LogLevel::Error, text);
    return !faults;
}

const ArenaOrder& ArenaOrder::Taken() { return Engine::PerWorld<ArenaOrder>(); }

}  // namespace Ashvane
