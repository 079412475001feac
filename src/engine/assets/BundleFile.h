#pragma once

#include <cstddef>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Faults.h"
#include "engine/data/Json.h"

namespace Ashvane::Engine {

// The content of an ".ab" file: "ASHB", the length of the JSON list as 4 bytes in little endian, the list, and the
// files of the assets one after the other. `tools/pack_bundles` writes it.
class BundleFile {
public:
    struct Entry {
        std::string Name, Suffix;  // "Star", ".png"
        std::string Kind;          // as in a catalogue; a file can have one entry for each of several kinds
        std::size_t Begin = 0, Size = 0;
        Json Settings;  // as in a catalogue

        std::string File() const { return Name + Suffix; }
    };
    using Choice = std::function<bool(const Entry&)>;

    // Anything malformed, such as entries beyond the end or overlapping ones, is a fault, and the result is empty.
    static BundleFile Read(std::string bytes, std::string_view shownName, Faults& faults);

    std::string Name;                // the bundle's name
    std::vector<std::string> Needs;  // names of the bundles that its assets refer to
    std::vector<Entry> Entries;

    // The first entry with this name that `isWanted` accepts, ignoring case. Names with suffix are compared first.
    const Entry* Find(std::string_view name, const Choice& isWanted) const;
    std::string_view BytesOf(const Entry& entry) const {
        return std::string_view(m_Bytes).substr(m_FilesBegin + entry.Begin, entry.Size);
    }

private:
    using Index = std::multimap<std::string, std::size_t>;  // from lower-case names to indices of Entries

    bool CheckPlaces(std::string_view shownName, Faults& faults) const;
    void BuildIndexes();

    std::string m_Bytes;  // the whole file
    std::size_t m_FilesBegin = 0;
    Index m_ByFile, m_ByName;  // by name with suffix, and by name without
};

}  // namespace Ashvane::Engine
