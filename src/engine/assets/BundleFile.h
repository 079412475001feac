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

// The content of an ".ab" file, which holds the files of many assets: "ASHB", the length of a list in 4 bytes, lowest
// first, the list as JSON, and the files one after the other. `tools/pack_bundles` writes it.
class BundleFile {
public:
    struct Entry {
        std::string Name, Suffix;  // "Star", ".png"
        std::string Kind;          // as in a catalogue; one file may stand here under several kinds
        std::size_t Begin = 0, Size = 0;
        Json Settings;  // as in a catalogue

        std::string File() const { return Name + Suffix; }
    };
    using Choice = std::function<bool(const Entry&)>;

    // What isn't sound, such as files that end behind the end or overlap, is a fault, and the bundle holds nothing.
    static BundleFile Read(std::string bytes, std::string_view shownName, Faults& faults);

    std::string Name;                // of the bundle
    std::vector<std::string> Needs;  // bundles in which its assets look for others
    std::vector<Entry> Entries;

    // The first one of this name, in any case, that is wanted; a name with its suffix is looked for first.
    const Entry* Find(std::string_view name, const Choice& isWanted) const;
    std::string_view BytesOf(const Entry& entry) const {
        return std::string_view(m_Bytes).substr(m_FilesBegin + entry.Begin, entry.Size);
    }

private:
    using Index = std::multimap<std::string, std::size_t>;  // places among the entries, by names in lower case

    bool CheckPlaces(std::string_view shownName, Faults& faults) const;
    void BuildIndexes();

    std::string m_Bytes;  // all of them
    std::size_t m_FilesBegin = 0;
    Index m_ByFile, m_ByName;  // with and without suffix
};

}  // namespace Ashvane::Engine
