/*
 * Makes histories of steps, plays them with one ProfileServer and up to three phones, and tells
 * whether a purchase was lost. RandomHistory derives the steps from a seed, PlayedHistory carries
 * them out in its constructor, and Complaint then judges the final state. Shortest replays smaller
 * variants of a failing history, and Describe puts its steps into words. All true time is the
 * server's Now, which moves on by the pause before a step and by the seconds of a session, while
 * each phone adds its own clock error.
 */
#pragma once

#include <array>
#include <map>
#include <memory>
#include <random>

#include "kit/bridge/Phone.h"

namespace Ashvane {

constexpr std::int64_t Second = 1000, Minute = 60 * Second, Hour = 60 * Minute, Day = 24 * Hour, Year = 365 * Day;

enum class Event {
    Play,
    SetClock,    // of the phone
    OldRelease,  // the phone is opened offline with the release before
    BackUp,      // the server's data are copied
    Restore,     // and this copy replaces them
    Empty,       // a mistake of a tool leaves {}, with the next version
    Support      // gives the player another one's profile
};

// Run counts just for Play and ClockError just for SetClock. Random histories fill in both for
// each step, and the one that doesn't apply is ignored.
struct Step {
    std::int64_t Pause = 0;  // milliseconds since the step before
    int Phone = 0;
    Event What = Event::Play;
    Session Run = {};
    std::int64_t ClockError = 0;  // milliseconds
};
using History = std::vector<Step>;

// The text begins with a line break, so the descriptions of several steps can simply be joined.
inline std::string Describe(const Step& step) {
    const std::string phone(1, char('A' + step.Phone));
    std::string text = fmt::format("\n    {} s later ", step.Pause / Second);
    switch (step.What) {
        case Event::SetClock:
            // A clock that is behind gets a negative number: -5 minutes becomes "-300 s ahead".
            return text + fmt::format("the clock of {} is set {} s ahead", phone, step.ClockError / Second);
        case Event::OldRelease:
            return text + phone + " is opened offline with the release before";
        case Event::BackUp:
            return text + "the server's data are backed up";
        case Event::Restore:
            return text + "the server gets the data of the backup";
        case Event::Empty:
            return text + "the server's copy becomes {}";
        case Event::Support:
            return text + "support replaces the server's copy";
        case Event::Play:
            break;
    }
    const Session& run = step.Run;
    text += fmt::format("{} plays {} s{}", phone, run.Seconds, run.IsOnline ? "" : " offline");
    if (run.AppChangesAt) text += fmt::format(", the app changes something at {}", *run.AppChangesAt);
    if (run.BuysAt) text += fmt::format(", buys {} at {}", run.Purchase, *run.BuysAt);
    if (!run.Fates.empty()) text += ", requests: " + run.Fates;
    if (run.LastWrite) text += fmt::format(", killed after write {}", *run.LastWrite);
    return text;
}

// Plays a history. Afterwards every phone syncs twice.
class PlayedHistory {
public:
    explicit PlayedHistory(const History& history) {
        for (const Step& step : history) Do(step);
        // One round isn't enough: phone A may sync before phone B has uploaded its last purchase,
        // and gets it in the second round. Phones that no step has named are skipped.
        for (int i = 0; i < 2 * int(m_Phones.size()); ++i) {
            const int phone = i % int(m_Phones.size());
            if (m_Phones[std::size_t(phone)]) Do({.Pause = Hour, .Phone = phone});
        }
    }

    // What the player has bought, uploaded and got an answer for is on the server and on each phone. "" when it is.
    std::string Complaint() const {
        const std::set<std::string> there = m_Server.Purchases();
        for (const auto& [name, purchase] : m_Purchases) {
            // A purchase whose upload was not answered may be missing, since the phone was never
            // told that it had arrived.
            if (purchase.WasAnswered && !there.contains(name) && !IsExcused(name, purchase)) return name + " is lost";
        }
        // The sets must be equal in both directions, so a phone that owns more than the server is
        // reported too.
        const auto differs = [&](const auto& phone) { return phone && phone->Owned != there; };
        return std::ranges::any_of(m_Phones, differs) ? "a phone and the server differ" : "";
    }

private:
    void Do(const Step& step) {
        m_Server.Now += step.Pause;
        std::unique_ptr<Phone>& phone = m_Phones[std::size_t(step.Phone)];
        // Steps of the server name phone 0 by default, so they create it as well, and it then
        // takes part in the final syncs.
        if (!phone) phone = std::make_unique<Phone>(unsigned(step.Phone));
        if (step.What == Event::Play) Play(step, *phone);
        if (step.What == Event::OldRelease) phone->OpenWithOldRelease(m_Server.Now);
        if (step.What == Event::SetClock) {
            phone->ClockError = step.ClockError;
            // The largest error is kept when a clock is put right again, because copies may still
            // carry times from before.
            m_ClockError = std::max(m_ClockError, std::abs(step.ClockError));
        }
        if (step.What == Event::BackUp) m_Backup = m_Server.Stored;
        // A Restore without an earlier BackUp of a stored copy changes nothing.
        if (step.What == Event::Restore && m_Backup) {
            m_Server.Stored = m_Backup;
            // The restored copy counts as an ordinary one, so that just its version decides
            // whether a phone may replace it.
            m_Server.Stored->Profile.set_force(false);
        }
        if (step.What == Event::Empty && m_Server.Stored) m_Server.Replace("{}", false);
        if (step.What == Event::Support && m_Server.Stored) Support();
        // The mark stays when the purchase disappears later. IsExcused relies on that, as a change
        // which never reached the server can't have displaced another.
        for (const std::string& name : m_Server.Purchases()) m_Purchases[name].WasStored = true;
    }
    void Play(const Step& step, Phone& phone) {
        std::set<std::string> answered;
        if (std::optional<Purchase> made = phone.Play(step.Run, m_Server, answered)) {
            made->Phone = step.Phone;
            // The entry is replaced as a whole, so this must come before the marks for answered
            // uploads, or it would wipe the one from the same session.
            m_Purchases[step.Run.Purchase] = std::move(*made);
        }
        for (const std::string& name : answered) m_Purchases[name].WasAnswered = true;
    }
    void Support() {
        // The number is the count of purchases so far: with two in the map the new one is
        // "support2".
        const std::string name = fmt::format("support{}", m_Purchases.size());
        m_Purchases[name] = {.Phone = -1, .Time = m_Server.Now};
        m_Server.Replace(fmt::format(R"({{"StorageCommon":{{"playerId":77,"updatedAt":{}}},)"
                                     R"("StorageDemo":{{"level":{{"{}":true}}}}}})",
                                     m_Server.Now - 9 * Day, name),
                         true);
    }

    // Another phone has changed its own copy before it had seen the lost purchase, and did so later, as far as the
    // clocks can tell. Support always has the last word.
    bool IsExcused(const std::string& lost, const Purchase& purchase) const {
        return std::ranges::any_of(m_Purchases, [&](const auto& entry) {
            const auto& [name, other] = entry;
            // If the buyer of the lost purchase had already seen the other one, both were in the
            // same copy, and the other can't excuse the loss.
            if (name == lost || !other.WasStored || purchase.Known.contains(name)) return false;
            if (other.Phone < 0) return true;
            // One clock may be ahead and the other behind, hence twice the error. With 5 minutes,
            // a sword bought at 12:00 may yield to a shield bought at 11:51 on another phone, as
            // 11:51 + 10 minutes is past 12:00, but not to one bought at 11:49.
            return other.Phone != purchase.Phone && !other.Known.contains(lost) &&
                   other.Time + 2 * m_ClockError >= purchase.Time;
        });
    }

    ProfileServer m_Server;
    std::optional<ProfileServer::Copy> m_Backup;
    // Null until a step names the phone. The size bounds Step::Phone to 0 to 2, which covers the
    // largest number that RandomHistory picks.
    std::array<std::unique_ptr<Phone>, 3> m_Phones;
    std::map<std::string, Purchase> m_Purchases;
    std::int64_t m_ClockError = 0;  // the largest so far
};

class RandomHistory {
public:
    explicit RandomHistory(unsigned seed) : m_Random(seed) {}

    History Make() {
        // Repeated values are weights here and in the lists below: half of the histories have two
        // phones.
        const int phones = Pick({1, 2, 2, 3});
        // The release before noted wrong times, which only do no harm while the clocks and the server's data are right.
        const bool beginsWithOldRelease = Below(2) == 0;
        const std::vector<Event> events =
            beginsWithOldRelease ? std::vector{Event::OldRelease}
                                 : std::vector{Event::SetClock, Event::SetClock, Event::BackUp, Event::BackUp,
                                               Event::Restore,  Event::Restore,  Event::Empty,  Event::Support};
        // One group is drawn for the whole history, and each step then takes an error from it.
        const auto errors = Pick<std::vector<std::int64_t>>(
            {{0}, {0}, {5 * Minute, -5 * Minute}, {2 * Hour, -2 * Hour, Minute}, {Day, -Day, Year, -Year}});
        History history(std::size_t(Pick({4, 6, 8, 10, 12})));
        for (Step& step : history) {
            step.Pause = Pick({5 * Second, Minute, 20 * Minute, 2 * Hour, Day, 3 * Day});
            step.Phone = Below(phones);
            step.What = Below(5) == 0 ? Pick(events) : Event::Play;
            step.ClockError = Pick(errors);
            step.Run = Run();
        }
        // The inserted steps need a second phone and set clocks, which a history with the old
        // release must not do.
        if (phones > 1 && !beginsWithOldRelease && Below(4) == 0) {
            const History changes = ChangesOfOneCopy();
            history.insert(history.begin() + Below(int(history.size())), changes.begin(), changes.end());
        }
        // PlayedHistory keys purchases by name, so each step gets its own. This has to follow the
        // insertion, which brings steps with names of their own.
        for (std::size_t i = 0; i < history.size(); ++i) history[i].Run.Purchase = fmt::format("p{}", i);
        // All copies of that release had a time.
        if (beginsWithOldRelease) history.front() = {.Run = {.BuysAt = 0, .Purchase = "p0"}};
        return history;
    }

    // Two phones make one change each to the same copy. Its time is ahead of their clocks, so both changes get the same
    // time.
    static History ChangesOfOneCopy() {
        constexpr int A = 0, B = 1;
        // A buys the bow with a clock 2 hours ahead, which dates the copy ahead, and then its
        // clock is put right. Both phones fetch that copy, B buys the shield offline and A the
        // sword, and B's last sync brings the two changes together.
        return {{.Phone = A},
                {.Phone = A, .What = Event::SetClock, .ClockError = 2 * Hour},
                {.Pause = Minute, .Phone = A, .Run = {.BuysAt = 8, .Purchase = "bow"}},
                {.Phone = A, .What = Event::SetClock},
                {.Pause = Minute, .Phone = B},
                {.Pause = Minute, .Phone = A},
                {.Pause = Minute, .Phone = B, .Run = {.IsOnline = false, .BuysAt = 8, .Purchase = "shield"}},
                {.Pause = Minute, .Phone = A, .Run = {.BuysAt = 8, .Purchase = "sword"}},
                {.Pause = Minute, .Phone = B}};
    }

private:
    Session Run() {
        Session run{.Seconds = Pick({4, 12, 35, 70}), .IsOnline = Below(6) != 0};
        if (Below(4) == 0) {
            // Below(3) gives 0 to 2 and the loop includes 0, so there are one to three fates.
            for (int i = Below(3); i >= 0; --i) run.Fates += Pick({'.', 'q', 'a', 'l'});
        }
        if (Below(8) == 0) run.LastWrite = Below(40);
        // Both moments lie within the session, so Seconds has to be drawn before them.
        if (Below(2) == 0) run.AppChangesAt = Below(run.Seconds);
        if (Below(2) == 0) run.BuysAt = Below(run.Seconds);
        return run;
    }
    // The end must be above 0, as it is the divisor.
    int Below(int end) { return int(m_Random() % unsigned(end)); }
    template <class T> T Pick(const std::vector<T>& choices) {
        return choices[std::size_t(Below(int(choices.size())))];
    }
    // A template can't deduce T for a vector from a braced list, so calls such as Pick({4, 6})
    // need this overload.
    template <class T> T Pick(std::initializer_list<T> choices) { return Pick(std::vector<T>(choices)); }

    std::mt19937 m_Random;
};

// Leaves out everything without which the history still ends in a loss.
inline History Shortest(History history) {
    // Keeps the change if the history still ends in a complaint, though it may be a different one
    // from before.
    const auto attempt = [&](auto change) {
        History shorter = history;
        change(shorter);
        const bool isLost = !PlayedHistory(shorter).Complaint().empty();
        if (isLost) history = std::move(shorter);
        return isLost;
    };
    // Leaving out one step can make another one needless, so the rounds go on until no step can
    // go. Going backwards keeps the indexes of the steps still to be tried valid after an erasure.
    for (bool goesOn = true; goesOn;) {
        goesOn = false;
        for (std::size_t i = history.size(); i-- > 0;) {
            goesOn |= attempt([i](History& shorter) { shorter.erase(shorter.begin() + std::ptrdiff_t(i)); });
        }
    }
    // Sets one part of a session back to its default, step by step. Parts that have it already are
    // skipped, which saves a replay.
    const auto simplify = [&](auto Session::* part) {
        for (std::size_t i = 0; i < history.size(); ++i) {
            if (history[i].Run.*part == Session().*part) continue;
            attempt([&](History& shorter) { shorter[i].Run.*part = Session().*part; });
        }
    };
    simplify(&Session::LastWrite);
    simplify(&Session::Fates);
    simplify(&Session::IsOnline);
    simplify(&Session::AppChangesAt);
    simplify(&Session::BuysAt);
    return history;
}

}  // namespace Ashvane
