#pragma once

namespace Ashvane {

long Allocations();  // how often the benchmark's program has allocated memory so far

}  // namespace Ashvane
