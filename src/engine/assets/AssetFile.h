#pragma once

#include <string>
#include <string_view>

#include "engine/data/Faults.h"
#include "engine/data/Json.h"

namespace Ashvane::Engine {

// The source of an asset: its catalogue entry and its file.
class AssetFile {
public:
    AssetFile(std::string path, std::string shownName, Json entry);

    const std::string& Path() const { return m_Path; }  // path on disk; for an asset of a bundle its address
    const std::string& Name() const { return m_Name; }  // for messages: the path below content/
    const Json& Entry() const { return m_Entry; }       // the catalogue's entry, for settings such as "slice"
    std::string Bytes(Faults& faults) const;            // empty, with a fault, when the file can't be read
    Json Tree(Faults& faults) const;                    // the file as JSON

private:
    std::string m_Path, m_Name;
    Json m_Entry;
};

}  // namespace Ashvane::Engine
