#pragma once

#include <string>
#include <string_view>

#include "support/FreshFolder.h"

namespace Ashvane::Engine {

// A content folder with only the files that a test adds. Make it before the world that reads it.
class SmallContent {
public:
    SmallContent();

    SmallContent& Add(std::string_view address, std::string_view kind, std::string_view bytes);
    const std::string& Path() const { return m_Folder.Path(); }

private:
    FreshFolder m_Folder;
    std::string m_Entries;
};

}  // namespace Ashvane::Engine
