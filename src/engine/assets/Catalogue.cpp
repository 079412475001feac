/*
 * Reads the catalogue of a folder into a list of entries and looks them up by address or label.
 * Read collects the files that entries name, then handles the entries in order: AddFolder turns a
 * folder into one Add for each of its remaining JSON files, while other entries go straight to
 * Add. Add keeps faulty entries too, and m_ByAddress leads from an address to a position in
 * m_Entries.
 */
#include "engine/assets/Catalogue.h"

#include <algorithm>
#include <filesystem>
#include <system_error>
#include <utility>

#include <fmt/format.h>

#include "engine/assets/Asset.h"
#include "engine/assets/AssetFile.h"
#include "engine/data/Kinds.h"

namespace Ashvane::Engine {

namespace {

// The kind that the entry says, or the file itself when the entry is that of its folder.
std::string ReadKind(const Json& entry, const AssetFile& file, Faults& faults) {
    // Kept apart because `faults` may hold those of earlier entries. If the file itself can't be
    // read, Choose is skipped, so that no second fault about the kind hides the real cause.
    Faults unreadable;
    const Json from = entry.Has("folder") && !entry.Has("kind") ? file.Tree(unreadable) : entry;
    if (!unreadable) Kinds<Asset>::Choose(from, faults);
    faults.Texts.insert(faults.Texts.end(), unreadable.Texts.begin(), unreadable.Texts.end());
    return from["kind"].ValueText();
}

}  // namespace

Catalogue Catalogue::Read(const std::string& folder, Faults& faults, std::string shownFolder) {
    Catalogue catalogue;
    catalogue.m_Folder = folder;
    catalogue.m_ShownFolder = std::move(shownFolder);
    const std::string shown = catalogue.m_ShownFolder + "catalogue.json";
    const Json entries = AssetFile(folder + "/catalogue.json", shown, {}).Tree(faults);
    catalogue.m_IsRead = entries.IsArray();
    std::set<std::string> named;
    // Needs its own pass over all entries, so that a folder also leaves out files that are named
    // only further down.
    for (const Json& from : entries.Items()) named.insert(from["file"].ValueText());
    for (const Json& from : entries.Items()) {
        if (from.Has("folder")) {
            catalogue.AddFolder(from, named, faults);
        } else {
            catalogue.Add(from, from["address"].ValueText(), from["file"].ValueText(), faults);
        }
    }
    return catalogue;
}

void Catalogue::AddFolder(const Json& from, const std::set<std::string>& named, Faults& faults) {
    const std::string folder = from["folder"].ValueText();
    std::vector<std::filesystem::path> files;
    std::error_code missing;
    // When the folder can't be opened, the iterator sets `missing` and equals the end, so the loop
    // does nothing and the fault is added below.
    for (const auto& file : std::filesystem::directory_iterator(m_Folder + "/" + folder, missing)) {
        if (file.path().extension() == ".json") files.push_back(file.path());
    }
    if (missing) faults.Add(from, "there is no folder \"" + folder + "\"");
    // The directory gives its files in no fixed order. Sorting makes the order of entries
    // repeatable, and with it which of two equal addresses comes first.
    std::ranges::sort(files);
    for (const std::filesystem::path& file : files) {
        // For "bat.json" in the folder "enemies" the name is "enemies/bat.json" and the address
        // "bat". The name is compared as text, so an entry must spell the path in the same way to
        // take the file out of the folder.
        const std::string name = folder + "/" + file.filename().string();
        if (!named.contains(name)) Add(from, file.stem().string(), name, faults);
    }
}

void Catalogue::Add(const Json& from, std::string address, std::string file, Faults& faults) {
    // All entries share `faults`, so the entry is sound only if the count is still the same after
    // the checks below.
    const std::size_t before = faults.Texts.size();
    Entry entry{std::move(address), {}, std::move(file), {}, from};
    for (const Json& label : from["labels"].Items()) entry.Labels.push_back(label.ValueText());
    if (entry.Address.empty()) faults.Add(from, "the entry has no address");
    if (!std::filesystem::is_regular_file(PathOf(entry))) {
        faults.Add(from, "there is no file \"" + entry.File + "\"");
    }
    entry.Kind = ReadKind(from, AssetFile(PathOf(entry), ShownPathOf(entry), {}), faults);
    entry.IsSound = faults.Texts.size() == before;
    // The size is the position that the entry gets from push_back below, so nothing may be added
    // in between. emplace keeps the first entry of an address: a later one is a fault and stays in
    // the list, but Find doesn't reach it.
    const auto [known, isNew] = m_ByAddress.emplace(entry.Address, m_Entries.size());
    if (!isNew) {
        const std::string& other = m_Entries[known->second].File;
        faults.Add(from, fmt::format("\"{}\" has the address of \"{}\"", entry.File, other));
    }
    m_Entries.push_back(std::move(entry));
}

const Catalogue::Entry* Catalogue::Find(std::string_view address) const {
    const auto found = m_ByAddress.find(address);
    // The pointer leads into m_Entries, so it must not outlive the catalogue.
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
