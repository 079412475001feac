#include <gtest/gtest.h>

#include <filesystem>

#include "support/Reports.h"

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    std::filesystem::current_path(ASHVANE_ROOT);  // tests name files relative to this folder, wherever they are started
    Ashvane::Engine::WatchReports();
    return RUN_ALL_TESTS();
}
