/*
 * Keeps an index from address to piece over all open bundles, and resolves names by the bundle
 * whose asset is being loaded. Pieces point into the bundles, so a bundle must stay in place from
 * Add until Remove.
 */
#include "engine/assets/OpenBundles.h"

#include <algorithm>
#include <ranges>

namespace Ashvane::Engine {

void OpenBundles::Add(Bundle& bundle) {
    bundle.m_Number = ++m_Count;
    m_Open.push_back(&bundle);
    // If two bundles have the same address, the one added later takes it over.
    for (const BundleFile::Entry& entry : bundle.m_File.Entries) m_Pieces[bundle.AddressOf(entry)] = {&bundle, &entry};
}

void OpenBundles::Remove(const Bundle& bundle) {
    std::erase(m_Open, &bundle);
    std::erase_if(m_Pieces, [&](const auto& piece) { return piece.second.Bundle == &bundle; });
}

std::optional<OpenBundles::Piece> OpenBundles::Find(std::string_view address) const {
    const auto found = m_Pieces.find(address);
    return found != m_Pieces.end() ? std::optional(found->second) : std::nullopt;
}

std::string OpenBundles::ShownName(const Piece& piece) const {
    return piece.Bundle->m_ShownName + "/" + piece.Entry->File();
}

std::optional<std::string> OpenBundles::Bytes(const std::string& address) const {
    const std::optional<Piece> piece = Find(address);
    return piece ? std::optional(std::string(piece->Bundle->m_File.BytesOf(*piece->Entry))) : std::nullopt;
}

// The two work as a stack, so Loading objects must end in the reverse order of their creation.
OpenBundles::Loading::Loading(const Bundle* from) { PerWorld<OpenBundles>().m_Loading.push_back(from); }
OpenBundles::Loading::~Loading() { PerWorld<OpenBundles>().m_Loading.pop_back(); }

std::string OpenBundles::Resolve(std::string_view name) const {
    const Bundle* const from = m_Loading.empty() ? nullptr : m_Loading.back();
    if (from == nullptr) return std::string(name);
    if (std::string own = from->AddressOf<Asset>(name); !own.empty()) return own;
    // The asset's own bundle comes first, then the bundles it needs, newest first. A name found in
    // neither is returned unchanged.
    for (const Bundle* const other : m_Open | std::views::reverse) {
        if (std::ranges::count(from->m_File.Needs, other->Name()) == 0) continue;
        if (std::string address = other->AddressOf<Asset>(name); !address.empty()) return address;
    }
    return std::string(name);
}

}  // namespace Ashvane::Engine
