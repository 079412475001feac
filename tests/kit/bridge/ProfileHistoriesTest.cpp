// Plays histories of a player's phones and the server, in which requests are lost, processes die, clocks are wrong and
// the server's data are replaced. No purchase may be lost.
#include <gtest/gtest.h>

#include <cstdlib>

#include "kit/bridge/ProfileHistory.h"

namespace Ashvane {
namespace {

// Indexes of phones, which Describe prints as the same letters.
constexpr int A = 0, B = 1;

// A session with the defaults of Session: 40 seconds online, with all requests answered and
// nothing bought.
Step Syncs(std::int64_t pause, int phone) { return {.Pause = pause, .Phone = phone}; }
// Second 8 is the earliest one for the purchase, which also waits until the phone is in the game.
// With the fates ".a" the first profile request is answered and the second reaches the server, but
// the phone never hears of it.
Step Buys(std::int64_t pause, int phone, const std::string& purchase, const std::string& fates = "") {
    return {.Pause = pause, .Phone = phone, .Run = {.Fates = fates, .BuysAt = 8, .Purchase = purchase}};
}
Step SetsClock(int phone, std::int64_t error) { return {.Phone = phone, .What = Event::SetClock, .ClockError = error}; }

TEST(ProfileHistoriesTest, WhatWasOnceLostIsKept) {
    // Each history is played from an empty server and new phones, so the entries don't affect one
    // another.
    const std::pair<const char*, History> histories[] = {
        {"two phones change the same copy at the same time", RandomHistory::ChangesOfOneCopy()},
        {"the server is set back to a backup",
         {Buys(Hour, A, "bow"), {.What = Event::BackUp}, Buys(Day, A, "sword"), {.What = Event::Restore}}},
        {"the server's copy loses its content", {Buys(Hour, A, "bow"), {.What = Event::Empty}}},
        {"a start with a stored login",
         {Syncs(Hour, A), Syncs(Minute, B), Buys(10 * Minute, A, "sword"), Buys(20 * Minute, B, "shield")}},
        {"an answer is lost, and another phone's clock is ahead",
         {Syncs(Hour, A), Buys(Hour, B, "sword", ".a"), SetsClock(A, 5 * Minute), Buys(Day, A, "shield"),
          Syncs(Minute, B)}},
        {"an answer is lost, and another phone's clock is behind",
         {Syncs(Hour, A), Buys(Hour, B, "sword", ".a"), SetsClock(A, -2 * Day), Buys(Day, A, "shield"),
          Syncs(Minute, B)}},
        {"another phone was only opened with the release before",
         {Syncs(Hour, A),
          Syncs(Hour, B),
          Buys(Hour, A, "sword"),
          {.Pause = Hour, .Phone = B, .What = Event::OldRelease}}}};
    for (const auto& [name, history] : histories) EXPECT_EQ(PlayedHistory(history).Complaint(), "") << name;
}

TEST(ProfileHistoriesTest, AProcessMayDieBetweenAnyTwoWrites) {
    for (int write = 0; write < 25; ++write) {
        Step killed = Buys(Hour, B, "sword");
        // With 0 the settings are cut back to what they were before the session, and with 3 its
        // first three writes stay. A session that makes no more writes than that runs to its end.
        killed.Run.LastWrite = write;
        // What a killed phone has only received isn't in its next copy.
        const Step receives{.Pause = Hour, .Phone = B, .Run = {.LastWrite = write}},
            buysOffline{.Pause = Hour, .Phone = B, .Run = {.IsOnline = false, .BuysAt = 8, .Purchase = "shield"}};
        // In turn: the purchase is cut off and another phone with a fast clock buys next, the same
        // phone buys again, and a phone dies while it receives a purchase and then buys offline.
        const History histories[] = {{Syncs(Hour, A), Syncs(Hour, B), killed, SetsClock(A, 5 * Minute),
                                      Buys(Day, A, "shield"), Syncs(Minute, B)},
                                     {Syncs(Hour, B), killed, Buys(Hour, B, "bow")},
                                     {Syncs(Hour, A), Syncs(Hour, B), Buys(Hour, A, "sword"), receives, buysOffline}};
        for (const History& history : histories) EXPECT_EQ(PlayedHistory(history).Complaint(), "") << write;
    }
}

// HISTORIES=10000 in the environment plays that many.
class RandomHistoriesTest : public testing::TestWithParam<int> {
protected:
    // Part 3 of 240 histories plays the seeds 3, 11, 19 and so on up to 235, which makes 30.
    static constexpr int Parts = 8;  // which run in parallel
};

TEST_P(RandomHistoriesTest, LoseNoPurchase) {
    const char* const wanted = std::getenv("HISTORIES");
    const int count = wanted != nullptr ? std::atoi(wanted) : 240;
    for (int seed = GetParam(); seed < count; seed += Parts) {
        // The seed alone determines the history, so a number from a failure message can be played
        // again.
        const History history = RandomHistory(unsigned(seed)).Make();
        if (PlayedHistory(history).Complaint().empty()) continue;
        // Shortening replays the history many times, so it is done just for one that has failed.
        const History shortest = Shortest(history);
        std::string steps;
        for (const Step& step : shortest) steps += Describe(step);
        FAIL() << "history " << seed << ": " << PlayedHistory(shortest).Complaint() << steps;
    }
}

// The end of the range must equal RandomHistoriesTest::Parts, which is protected and can't be
// named here. A smaller range would leave out seeds, and a larger one would play some twice.
INSTANTIATE_TEST_SUITE_P(Parts, RandomHistoriesTest, testing::Range(0, 8));

}  // namespace
}  // namespace Ashvane
