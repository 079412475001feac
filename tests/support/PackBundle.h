/*
 * Builds a bundle in memory: a mark of four letters, the length of the list, the list as JSON, and
 * then the bytes of all files back to back.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/data/Json.h"

namespace Ashvane::Engine {

// Makes a bundle in the format of the packing tool.
struct PackedFile {
    std::string Name, Suffix, Kind, Bytes;
};
inline std::string PackBundle(const std::string& name, const std::vector<PackedFile>& files,
                              const std::vector<std::string>& needs = {}) {
    std::string content;
    Json entries = Json::Array({}), needed = Json::Array({});
    for (const PackedFile& file : files) {
        // Begin counts from the start of the content, not of the bundle: files of 3 and 5 bytes
        // begin at 0 and 3.
        entries.Add(Json::Object({{"Name", file.Name},
                                  {"Suffix", file.Suffix},
                                  {"Kind", file.Kind},
                                  {"Begin", std::int64_t(content.size())},
                                  {"Size", std::int64_t(file.Bytes.size())}}));
        content += file.Bytes;
    }
    for (const std::string& need : needs) needed.Add(need);
    const std::string list =
        Json::Object({{"Name", name}, {"Needs", std::move(needed)}, {"Entries", std::move(entries)}}).Text();
    std::string length(4, '\0');
    // Lowest byte first: a list of 300 bytes gives 2C 01 00 00.
    for (std::size_t i = 0; i < 4; i++) length[i] = char(list.size() >> 8 * i & 0xFF);
    return "ASHB" + length + list + content;
}

}  // namespace Ashvane::Engine
