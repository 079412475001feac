/*
 * Writes a minimal content folder whose catalogue grows with each added file.
 */
#include "support/SmallContent.h"

#include <fmt/format.h>

#include <fstream>

namespace Ashvane::Engine {

SmallContent::SmallContent() {
    std::ofstream(m_Folder / "project.json") << "{}";
    std::ofstream(m_Folder / "catalogue.json") << "[]";
}

// Rewrites the whole catalogue each time, so it is complete after every call. Address and kind are
// inserted unescaped and mustn't contain quotes or backslashes.
SmallContent& SmallContent::Add(std::string_view address, std::string_view kind, std::string_view bytes) {
    std::ofstream(m_Folder / std::string(address), std::ios::binary) << bytes;
    m_Entries += fmt::format("{}{{\"address\": \"{}\", \"kind\": \"{}\", \"file\": \"{}\"}}",
                             m_Entries.empty() ? "" : ",\n", address, kind, address);
    std::ofstream(m_Folder / "catalogue.json") << fmt::format("[{}]", m_Entries);
    return *this;
}

}  // namespace Ashvane::Engine
