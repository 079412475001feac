#include "engine/assets/Bundle.h"

#include <fmt/format.h>

#include "engine/assets/OpenBundles.h"
#include "engine/base/Log.h"
#include "engine/data/Kinds.h"
#include "engine/files/Files.h"
#include "engine/loop/BackgroundWork.h"

namespace Ashvane::Engine {

Bundle::Opened Bundle::Open(const std::string& path) {
    std::optional<std::string> bytes = Files::Read(path);
    return bytes ? OpenBytes(std::move(*bytes), path) : nullptr;
}

Bundle::Opened Bundle::OpenBytes(std::string bytes, std::string_view shownName) {
    Faults faults;
    BundleFile file = BundleFile::Read(std::move(bytes), shownName, faults);
    for (const std::string& fault : faults.Texts) Log::Write(LogLevel::Error, fault);
    return faults ? nullptr : std::make_shared<Bundle>(std::move(file), std::string(shownName));
}

Pending<Bundle::Opened> Bundle::OpenAsync(std::string path) {
    std::optional<std::string> bytes = co_await PerWorld<BackgroundWork>().Start([path] { return Files::Read(path); });
    co_return bytes ? OpenBytes(std::move(*bytes), path) : nullptr;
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
    return fmt::format("{}#{}/{}:{}", Name(), m_Number, entry.File(), entry.Kind);
}

std::string Bundle::AddressOf(std::string_view name, const std::type_info& kind) const {
    const auto isOfKind = [&](const BundleFile::Entry& entry) {
        if (kind == typeid(Asset)) return true;
        const auto* const known = Kinds<Asset>::Find(entry.Kind);
        if (known == nullptr) return false;
        const std::unique_ptr<Asset> made = known->Create();
        const Asset& one = *made;
        return typeid(one) == kind;
    };
    const BundleFile::Entry* const found = m_File.Find(name, isOfKind);
    return found != nullptr ? AddressOf(*found) : "";
}

}  // namespace Ashvane::Engine
