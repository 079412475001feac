#include "engine/assets/AssetFile.h"

#include <utility>

#include "engine/assets/OpenBundles.h"
#include "engine/files/Files.h"

namespace Ashvane::Engine {

AssetFile::AssetFile(std::string path, std::string shownName, Json entry)
    : m_Path(std::move(path)), m_Name(std::move(shownName)), m_Entry(std::move(entry)) {}

std::string AssetFile::Bytes(Faults& faults) const {
    std::optional<std::string> bytes = PerWorld<OpenBundles>().Bytes(m_Path);
    if (!bytes) bytes = Files::Read(m_Path);
    if (!bytes) faults.Texts.push_back(m_Name + ": the file is missing or can't be read");
    return std::move(bytes).value_or("");
}

Json AssetFile::Tree(Faults& faults) const {
    const std::size_t before = faults.Texts.size();
    const std::string bytes = Bytes(faults);
    return faults.Texts.size() > before ? Json() : Json::Parse(bytes, m_Name, faults);
}

}  // namespace Ashvane::Engine
