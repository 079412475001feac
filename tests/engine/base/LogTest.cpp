/*
 * Checks how log lines reach listeners and the terminal, and what errors remember about their
 * origin. Diary subscribes to the log and keeps what it hears, so a test writes some lines and
 * then compares Diary's lists. Where a WorldState and a Diary are both used, the world is declared
 * first and so outlives the Diary. Expected failures are announced with ExpectReport before the
 * call that causes them.
 */
#include "engine/base/Log.h"

#include <gtest/gtest.h>

#include <string>
#include <thread>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/Guard.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Tracked.h"
#include "support/Reports.h"

namespace Ashvane::Engine {

// Not in the unnamed namespace, because names of local functions aren't known at run time.
std::string CastASpell() { return Error("no mana left").StackTrace(); }

namespace {

class Diary : public Tracked {
public:
    Diary() {
        Log::Echo(false);
        Log::Written().Add(Bind<&Diary::Note>(*this));
    }
    void Note(const std::string& text, const std::string& stack, LogLevel level) {
        // The level is kept as its number, so the warning "careful" becomes "2 careful".
        Lines.push_back(std::to_string(int(level)) + " " + text);
        Stacks.push_back(stack);
        // Writes from within a listener. The line must not come back to Diary, or Note would call
        // itself without end.
        if (LogsItself) Log::Write(LogLevel::Log, "noted");
    }

    // Both grow by one per call, so Stacks[1] belongs to Lines[1].
    std::vector<std::string> Lines, Stacks;
    bool LogsItself = false;
};

class OutOfMana : public Error {
public:
    OutOfMana() : Error("no mana left") {}
};

TEST(Log, HandsOnTheLinesOfTheMainThread) {
    const WorldState world;
    Diary diary;
    Log::Write(LogLevel::Warning, "careful");
    // The join makes sure that the other thread has written its line before the lists are
    // compared, where it must be missing.
    std::thread([] { Log::Write(LogLevel::Error, "from elsewhere"); }).join();
    diary.LogsItself = true;
    Log::Write(LogLevel::Log, "plain");
    EXPECT_EQ(diary.Lines, (std::vector<std::string>{"2 careful", "3 plain"}));
}

TEST(Log, TheTerminalShowsTroublesAndWhatWasAskedFor) {
    const WorldState world;
    testing::internal::CaptureStderr();
    Log::Write(LogLevel::Log, "loaded");
    Log::Write(LogLevel::Warning, "careful");
    Log::Tell("started in 1 ms");
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "Warning: careful\nstarted in 1 ms\n");
}

TEST(Log, WorksWithoutAWorld) {
    testing::internal::CaptureStderr();
    Log::Write(LogLevel::Error, "too early");
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "Error: too early\n");
}

TEST(Log, AFailingListenerIsReportedAndDoesntStopTheLog) {
    const WorldState world;
    Diary diary;
    Log::Written().Add(BindClosure(diary, [](const std::string&, const std::string&, LogLevel) { throw OutOfMana(); }));
    ExpectReport("no mana left");
    Log::Write(LogLevel::Log, "one");
    // Announced again, because the listener that threw stays subscribed and fails at the second
    // line too.
    ExpectReport("no mana left");
    Log::Write(LogLevel::Log, "two");
    EXPECT_EQ(diary.Lines, (std::vector<std::string>{"3 one", "3 two"}));
}

TEST(Guard, LogsTheErrorsOfCallbacks) {
    const WorldState world;
    Diary diary;
    ExpectReport("OutOfMana: no mana left");
    Guard::Run([] { throw OutOfMana(); });
    ExpectReport("an error of unknown type");
    // An int carries neither a message nor a stack, so the text is a general one and the stack is
    // empty.
    Guard::Run([] { throw 3; });
    EXPECT_EQ(diary.Lines, (std::vector<std::string>{"4 OutOfMana: no mana left", "4 an error of unknown type"}));
    EXPECT_FALSE(diary.Stacks[0].empty());
    EXPECT_TRUE(diary.Stacks[1].empty());
}

TEST(Error, KnowsWhereItWasMade) {
    const std::string stack = CastASpell();
    // The innermost frame has to be the function that made the error, not the constructor of
    // Error.
    EXPECT_TRUE(stack.starts_with("Ashvane::Engine::CastASpell")) << stack;
}

TEST(Error, KeepsTheErrorThatWasBeingHandled) {
    try {
        try {
            throw OutOfMana();
        } catch (...) {
            // Nothing hands the first error over; being made inside the handler is enough for the
            // new one to keep it.
            throw Error("the spell failed");
        }
    } catch (const Error& error) {
        EXPECT_EQ(Describe(error.Inner()), "OutOfMana: no mana left");
    }
    // Made outside of any handler, so there is nothing to keep.
    EXPECT_EQ(Error("alone").Inner(), nullptr);
}

}  // namespace

}  // namespace Ashvane::Engine
