/*
 * Creates a folder with a unique name under the temporary directory and removes it again.
 */
#include "support/FreshFolder.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

namespace Ashvane::Engine {

FreshFolder::FreshFolder() : m_Path(testing::TempDir() + "ashvane.XXXXXX") {
    if (mkdtemp(m_Path.data()) == nullptr) throw std::runtime_error("no folder for the test");
}

FreshFolder::~FreshFolder() {
    // Takes the error of a failed removal, since a destructor mustn't throw.
    std::error_code failure;
    std::filesystem::remove_all(m_Path, failure);
}

}  // namespace Ashvane::Engine
