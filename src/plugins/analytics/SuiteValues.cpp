/*
 * Answers the kit's questions about remote values from the analytics suite. Most calls go straight
 * through; Fetch ends later, and its result is translated into the kit's own type before the
 * listener hears of it.
 */
#include "plugins/analytics/SuiteValues.h"

#include "engine/device/AnalyticsSuite.h"

namespace Plexor {

using Ashvane::Engine::AnalyticsSuite, Ashvane::Engine::Pending;
using Halvexkit::RemoteFetch;

namespace {

// Translates value by value, so the two sets of enumerators needn't share numbers. An outcome that
// is neither success nor failure becomes Pending, and a reason that is neither throttling nor
// error becomes Invalid.
RemoteFetch ToRemoteFetch(const AnalyticsSuite::Fetch& fetch) {
    using Outcome = AnalyticsSuite::Fetch::Outcome;
    using Reason = AnalyticsSuite::Fetch::Reason;
    return {fetch.Last == Outcome::Success   ? RemoteFetch::Status::Success
            : fetch.Last == Outcome::Failure ? RemoteFetch::Status::Failure
                                             : RemoteFetch::Status::Pending,
            fetch.Why == Reason::Throttled ? RemoteFetch::Reason::Throttled
            : fetch.Why == Reason::Error   ? RemoteFetch::Reason::Error
                                           : RemoteFetch::Reason::Invalid,
            fetch.Time};
}

}  // namespace

std::string SuiteValues::Text(const std::string& key) { return AnalyticsSuite::Current().Text(key); }
bool SuiteValues::Flag(const std::string& key) { return AnalyticsSuite::Current().Flag(key); }
void SuiteValues::Activate() { AnalyticsSuite::Current().ActivateValues(); }
void SuiteValues::LogEvent(const std::string& name) { AnalyticsSuite::Current().LogEvent(name, ""); }

void SuiteValues::Fetch(float cacheSeconds, Ashvane::Engine::Listener<const RemoteFetch&> ended) {
    // Holds its own copy of the listener, because the fetch may end after this method has
    // returned.
    const auto tell = [ended](const Pending<AnalyticsSuite::Fetch>& fetch) {
        // A failed fetch has no value to translate, so a failure with an empty time is made up for
        // the listener.
        ended(fetch.Failed() ? RemoteFetch{RemoteFetch::Status::Failure, RemoteFetch::Reason::Error, ""}
                             : ToRemoteFetch(fetch.Value()));
    };
    AnalyticsSuite::Current()
        .FetchValues(cacheSeconds)
        .Then(Ashvane::Engine::BindClosure<const Pending<AnalyticsSuite::Fetch>&>(*this, tell));
}

}  // namespace Plexor
