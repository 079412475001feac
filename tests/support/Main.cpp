#include <gtest/gtest.h>

#include "support/Reports.h"

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    Ashvane::Engine::WatchReports();
    return RUN_ALL_TESTS();
}
