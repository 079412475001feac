#include <cstddef>
#include <cstdint>
#include <string>

#include "data/rows/DescribeRows.h"
#include "data/tables/Table.h"
#include "data/tables/TableReader.h"
#include "engine/base/Error.h"

// Any bytes are read or refused as a whole file and as a row, without reading past their end.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    const std::string bytes(reinterpret_cast<const char*>(data), size);
    const auto attempt = [](std::string_view text, auto read) {
        try {
            Tables::TableReader reader(text);
            read(reader);
        } catch (const Ashvane::Engine::Error&) {
        }
    };
    Tables::Table table;
    const std::string_view header("\6\0\0\0\x54\x41\x42\x54\x4F\x59\4\0\0\0", 14);
    attempt(bytes, [&](Tables::TableReader& reader) { table.Deserialize(reader); });
    attempt(std::string(header) + bytes, [&](Tables::TableReader& reader) { table.Deserialize(reader); });
    Tables::Global row;
    attempt(bytes, [&](Tables::TableReader& reader) { reader.ReadFields(row); });
    return 0;
}
