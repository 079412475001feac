/*
 * Opens bundles from a path or from bytes, on this thread or with the reading in the background,
 * and makes the addresses of their assets. Each way to open goes through ReadSound, which parses
 * and logs, and ends in the constructor, which registers the bundle with the world's OpenBundles
 * until the destructor removes it. Lookups by name find an entry first and then format its
 * address.
 */
#include "engine/assets/Bundle.h"

#include <fmt/format.h>

#include "engine/assets/OpenBundles.h"
#include "engine/base/Log.h"
#include "engine/data/Kinds.h"
#include "engine/files/Files.h"
#include "engine/loop/BackgroundWork.h"

namespace Ashvane::Engine {

namespace {

// Gives nullptr when the bytes are faulty, which is logged. Any thread may call.
std::shared_ptr<BundleFile> ReadSound(std::string bytes, std::string_view shownName) {
    Faults faults;
    auto file = std::make_shared<BundleFile>(BundleFile::Read(std::move(bytes), shownName, faults));
    for (const std::string& fault : faults.Texts) Log::Write(LogLevel::Error, fault);
    return faults ? nullptr : file;
}

}  // namespace

Bundle::Opened Bundle::Open(const std::string& path) {
    std::optional<std::string> bytes = Files::Read(path);
    return bytes ? OpenBytes(std::move(*bytes), path) : nullptr;
}

Bundle::Opened Bundle::OpenBytes(std::string bytes, std::string_view shownName) {
    const std::shared_ptr<BundleFile> file = ReadSound(std::move(bytes), shownName);
    return file != nullptr ? std::make_shared<Bundle>(std::move(*file), std::string(shownName)) : nullptr;
}

// `path` is taken by value because the coroutine still needs it after the wait, when a caller's
// string could be gone.
Pending<Bundle::Opened> Bundle::OpenAsync(std::string path) {
    // The background work only reads and parses. The Bundle is made after the wait, since its
    // constructor changes the world's OpenBundles.
    const std::shared_ptr<BundleFile> file = co_await PerWorld<BackgroundWork>().Start([path] {
        std::optional<std::string> bytes = Files::Read(path);
        return bytes ? ReadSound(std::move(*bytes), path) : nullptr;
    });
    co_return file != nullptr ? std::make_shared<Bundle>(std::move(*file), path) : nullptr;
}

Bundle::Bundle(BundleFile file, std::string shownName) : m_File(std::move(file)), m_ShownName(std::move(shownName)) {
    PerWorld<OpenBundles>().Add(*this);
}

Bundle::~Bundle() { PerWorld<OpenBundles>().Remove(*this); }

std::vector<std::string> Bundle::Addresses() const {
    std::vector<std::string> addresses;
    for (const BundleFile::Entry& entry : m_File.Entries) addresses.push_back(AddressOf(entry));
    return addresses;
}

std::string Bundle::AddressOf(const BundleFile::Entry& entry) const {
    // Bundle "Sky" with number 2 gives "Sky#2/Star.png:Image" for the file "Star.png" of kind
    // "Image". The kind is needed because one file can have entries of several kinds.
    return fmt::format("{}#{}/{}:{}", Name(), m_Number, entry.File(), entry.Kind);
}

std::string Bundle::AddressOf(std::string_view name, const std::type_info& kind) const {
    // typeid compares the exact class, so a search for BytesAsset doesn't find a TextAsset. Only
    // Asset itself stands for any class.
    return AddressOf(name, [&](const Asset& one) { return kind == typeid(Asset) || kind == typeid(one); });
}

std::string Bundle::AddressOf(std::string_view name, const Choice& isWanted) const {
    const BundleFile::Entry* const found = m_File.Find(name, [&](const BundleFile::Entry& entry) {
        const auto* const kind = Kinds<Asset>::Find(entry.Kind);
        // An entry knows its kind only as text, so an empty asset is created to show its class to
        // `isWanted`. Entries of unknown kinds are passed over.
        return kind != nullptr && isWanted(*kind->Create());
    });
    return found != nullptr ? AddressOf(*found) : "";
}

}  // namespace Ashvane::Engine
