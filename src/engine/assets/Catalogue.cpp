#include "engine/assets/Catalogue.h"

#include <algorithm>
#include <filesystem>
#include <utility>

#include "engine/assets/Asset.h"
#include "engine/assets/AssetFile.h"
#include "engine/data/Kinds.h"

namespace Ashvane::Engine {

namespace {

Catalogue::Entry ReadEntry(const Json& from, const std::string& folder, Faults& faults) {
    const std::size_t before = faults.Texts.size();
    Catalogue::Entry entry{from["address"].ValueText(), from["kind"].ValueText(), from["file"].ValueText(), {}, from};
    for (const Json& label : from["labels"].Items()) entry.Labels.push_back(label.ValueText());
    if (entry.Address.empty()) faults.Add(from, "the entry has no address");
    if (!std::filesystem::is_regular_file(folder + "/" + entry.File)) {
        faults.Add(from, "there is no file \"" + entry.File + "\"");
    }
    Kinds<Asset>::Choose(from, faults);
    entry.IsSound = faults.Texts.size() == before;
    return entry;
}

}  // namespace

Catalogue Catalogue::Read(const std::string& folder, Faults& faults, std::string shownFolder) {
    Catalogue catalogue;
    catalogue.m_Folder = folder;
    catalogue.m_ShownFolder = std::move(shownFolder);
    const std::string shown = catalogue.m_ShownFolder + "catalogue.json";
    const Json entries = AssetFile(folder + "/catalogue.json", shown, {}).Tree(faults);
    catalogue.m_IsRead = entries.IsArray();
    for (const Json& from : entries.Items()) {
        Entry entry = ReadEntry(from, folder, faults);
        if (!catalogue.m_ByAddress.emplace(entry.Address, catalogue.m_Entries.size()).second) {
            faults.Add(from, "the address \"" + entry.Address + "\" is taken");
        }
        catalogue.m_Entries.push_back(std::move(entry));
    }
    return catalogue;
}

const Catalogue::Entry* Catalogue::Find(std::string_view address) const {
    const auto found = m_ByAddress.find(address);
    return found != m_ByAddress.end() ? &m_Entries[found->second] : nullptr;
}

std::vector<std::string> Catalogue::Labelled(std::string_view label) const {
    std::vector<std::string> addresses;
    for (const Entry& entry : m_Entries) {
        if (std::ranges::count(entry.Labels, label) > 0) addresses.push_back(entry.Address);
    }
    return addresses;
}

}  // namespace Ashvane::Engine
