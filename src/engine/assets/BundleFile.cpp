/*
 * Parses the bytes of a bundle and finds its entries by name. Read checks the head, parses the
 * list, takes over the bytes, checks where the entries lie and only then builds the two indexes
 * that Find searches. Entries in a result have therefore passed the check that BytesOf relies on.
 */
#include "engine/assets/BundleFile.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdint>

#include "engine/base/Text.h"
#include "engine/data/Read.h"

DESCRIBE(Ashvane::Engine::BundleFile::Entry, (), Name, Suffix, Kind, Begin, Size, Settings);
DESCRIBE(Ashvane::Engine::BundleFile, (), Name, Needs, Entries);

namespace Ashvane::Engine {

namespace {

constexpr std::string_view Mark = "ASHB";
constexpr std::size_t HeadSize = Mark.size() + 4;

std::size_t ListLength(std::string_view bytes) {
    std::size_t length = 0;
    // Goes from the last byte to the first, as the lowest comes first in the file: 10 02 00 00
    // gives 0x210, which is 528. The cast keeps bytes from 0x80 on from becoming negative. The
    // caller must have checked that the head is complete.
    for (std::size_t i = 4; i > 0; i--) length = length << 8 | std::uint8_t(bytes[Mark.size() + i - 1]);
    return length;
}

}  // namespace

BundleFile BundleFile::Read(std::string bytes, std::string_view shownName, Faults& faults) {
    BundleFile file;
    if (bytes.size() < HeadSize || !bytes.starts_with(Mark)) {
        faults.AddAt(shownName, "this is no bundle");
        return file;
    }
    const std::size_t length = ListLength(bytes);
    // The size is at least HeadSize here, so the subtraction can't wrap. A file of 100 bytes has
    // room for a list of 92.
    if (length > bytes.size() - HeadSize) {
        faults.AddAt(shownName, "the bundle is cut off");
        return file;
    }
    // The caller's `faults` may already hold others, so only growth beyond this count means that
    // this bundle is faulty.
    const std::size_t before = faults.Texts.size();
    const Json list = Json::Parse(std::string_view(bytes).substr(HeadSize, length), shownName, faults);
    if (faults.Texts.size() == before) Engine::Read(list, file, faults);
    // CheckPlaces measures against both members, so they must be set before it runs.
    file.m_Bytes = std::move(bytes);
    file.m_FilesBegin = HeadSize + length;
    if (faults.Texts.size() > before || !file.CheckPlaces(shownName, faults)) return {};
    file.BuildIndexes();
    return file;
}

void BundleFile::BuildIndexes() {
    // The indexes hold positions instead of pointers, so they stay right when the BundleFile is
    // moved. Equal keys keep their order of insertion, which lets Find return the earliest entry.
    for (std::size_t i = 0; i < Entries.size(); i++) {
        m_ByFile.emplace(Utf16::ToLower(Entries[i].File()), i);
        m_ByName.emplace(Utf16::ToLower(Entries[i].Name), i);
    }
}

bool BundleFile::CheckPlaces(std::string_view shownName, Faults& faults) const {
    std::vector<const Entry*> inOrder;
    for (const Entry& entry : Entries) inOrder.push_back(&entry);
    // Sorting by size too puts entries for the same bytes next to each other, so comparing
    // neighbours is enough.
    std::ranges::sort(inOrder, {}, [](const Entry* entry) { return std::pair(entry->Begin, entry->Size); });
    const std::size_t end = m_Bytes.size() - m_FilesBegin;
    const Entry* last = nullptr;
    for (const Entry* const entry : inOrder) {
        // Compares with the space that is left, since the sum of two huge values could wrap. With
        // 100 bytes, an entry of 20 at 90 fails because 20 > 10.
        if (entry->Begin > end || entry->Size > end - entry->Begin) {
            faults.AddAt(shownName, fmt::format("\"{}\" ends behind the end of the bundle", entry->File()));
            return false;
        }
        // Entries of several kinds may share one file, so an identical place is no overlap. After
        // 0 to 50, a second 0 to 50 passes, but one that begins at 40 fails.
        const bool isSame = last != nullptr && last->Begin == entry->Begin && last->Size == entry->Size;
        if (last != nullptr && !isSame && entry->Begin < last->Begin + last->Size) {
            faults.AddAt(shownName, fmt::format("\"{}\" and \"{}\" overlap", last->File(), entry->File()));
            return false;
        }
        last = entry;
    }
    return true;
}

const BundleFile::Entry* BundleFile::Find(std::string_view name, const Choice& isWanted) const {
    const std::string wanted = Utf16::ToLower(name);
    for (const Index* const index : {&m_ByFile, &m_ByName}) {
        for (auto [named, end] = index->equal_range(wanted); named != end; ++named) {
            if (const Entry& entry = Entries[named->second]; isWanted(entry)) return &entry;
        }
    }
    return nullptr;
}

}  // namespace Ashvane::Engine
