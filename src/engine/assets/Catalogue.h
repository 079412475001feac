#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Json.h"

namespace Ashvane::Engine {

// Maps addresses to files and kinds.
class Catalogue {
public:
    struct Entry {
        std::string Address, Kind, File;  // File: relative to the catalogue's folder
        std::vector<std::string> Labels;
        Json Settings;        // the whole entry of the file, or of its folder
        bool IsSound = true;  // false: the entry has a fault that was already logged, so it never loads
    };

    Catalogue() = default;
    // Reads "catalogue.json" of a folder. Its entries name a file and its address, or a folder: that stands for all
    // JSON files there that no other entry names, each with its name as address. Without a kind, the files say it
    // themselves. Missing files, unknown kinds and taken addresses are faults. `shownFolder` is the catalogue's folder
    // in messages and ends with a slash.
    static Catalogue Read(const std::string& folder, Faults& faults, std::string shownFolder = {});

    bool IsRead() const { return m_IsRead; }  // false: the file is missing or isn't JSON
    const Entry* Find(std::string_view address) const;
    std::vector<std::string> Labelled(std::string_view label) const;  // in the catalogue's order
    const std::vector<Entry>& Entries() const { return m_Entries; }
    std::string PathOf(const Entry& entry) const { return m_Folder + "/" + entry.File; }
    std::string ShownPathOf(const Entry& entry) const { return m_ShownFolder + entry.File; }

private:
    void AddFolder(const Json& from, const std::set<std::string>& named, Faults& faults);
    void Add(const Json& from, std::string address, std::string file, Faults& faults);

    std::string m_Folder, m_ShownFolder;
    bool m_IsRead = true;
    std::vector<Entry> m_Entries;
    std::map<std::string, std::size_t, std::less<>> m_ByAddress;
};

}  // namespace Ashvane::Engine
