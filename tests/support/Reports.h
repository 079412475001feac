#pragma once

#include <string>

namespace Ashvane::Engine {

// Announces the report of a guarded callback's error whose text contains `part`. Call it once for each report.
// Unexpected reports fail the test, and so do expected ones that don't come.
void ExpectReport(std::string part);

void WatchReports();  // called once, by main

}  // namespace Ashvane::Engine
