/*
 * Fails a test when a guarded callback reports an error that wasn't announced, or when an
 * announced one doesn't come. Both sides share one list, and each access to it holds the lock. A
 * report uses up the first entry that it contains, and the end of a test empties the list for the
 * next.
 */
#include "support/Reports.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/base/Guard.h"

namespace Ashvane::Engine {

namespace {

std::mutex lock;
std::vector<std::string> expected;

void Hear(const std::string& text) {
    std::lock_guard guard(lock);
    const auto found =
        std::ranges::find_if(expected, [&](const std::string& part) { return text.find(part) != std::string::npos; });
    if (found != expected.end()) {
        expected.erase(found);
    } else {
        ADD_FAILURE() << "a guarded callback failed: " << text;
    }
}

class EndOfTest : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override {
        std::lock_guard guard(lock);
        for (const std::string& part : expected) ADD_FAILURE() << "no guarded callback failed with \"" << part << '"';
        expected.clear();
    }
};

}  // namespace

void ExpectReport(std::string part) {
    std::lock_guard guard(lock);
    expected.push_back(std::move(part));
}

void WatchReports() {
    Guard::Watch(Hear);
    // The listeners take ownership. Appended after the default printer, this one hears the end of
    // a test first, so its failures still count in the printed result.
    testing::UnitTest::GetInstance()->listeners().Append(std::make_unique<EndOfTest>().release());
}

}  // namespace Ashvane::Engine
