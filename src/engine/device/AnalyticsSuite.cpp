/*
 * Answers both requests with promises that are already set to a failure, so callers waiting for a
 * result can go on.
 */
#include "engine/device/AnalyticsSuite.h"

namespace Ashvane::Engine {

Pending<std::string> AnalyticsSuite::CheckDependencies() {
    const Promise<std::string> none;
    none.Set("there is no such service here");
    return none.Result();
}

Pending<AnalyticsSuite::Fetch> AnalyticsSuite::FetchValues(float) {
    const Promise<Fetch> none;
    none.Set({Fetch::Outcome::Failure, Fetch::Reason::Error, ""});
    return none.Result();
}

}  // namespace Ashvane::Engine
