#pragma once

#include <string>

namespace Ashvane::Engine {

// This test makes a guarded callback fail, with an error whose text contains this part. One call for each report.
// A report that nobody expected, and one that doesn't come by the end of the test, fails the test.
void ExpectReport(std::string part);

void WatchReports();  // once, by main

}  // namespace Ashvane::Engine
