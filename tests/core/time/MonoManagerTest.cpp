/*
 * Checks when registered callbacks run within a frame, and what happens when the list changes or a
 * receiver fails during a pass. Each Caller adds its letter to one shared string, so the string
 * that Frames returns is the exact order of calls. A Caller's Then lets a test act in the middle
 * of a pass.
 */
#include "core/time/MonoManager.h"

#include <gtest/gtest.h>

#include <functional>

#include "engine/base/Error.h"
#include "support/GameWorld.h"
#include "support/Reports.h"

namespace Ashvane {
namespace {

struct Caller : Engine::Tracked {
    Caller(char name, std::string& book) : Name(name), Book(book) {}
    void Call() {
        // Written before Then runs, so a call that throws is still on record.
        Book += Name;
        Then();
    }
    MonoManager::Callback Callback() { return Engine::Bind<&Caller::Call>(*this); }

    char Name;
    std::string& Book;
    std::function<void()> Then = [] {};
};

class MonoManagerTest : public testing::Test {
protected:
    std::string Frames(int count = 1) {
        m_World.Frames(count);
        return std::exchange(m_Book, "");
    }

    GameWorld m_World;
    MonoManager& m_Passes = MonoManager::Instance();
    std::string m_Book;
    Caller a{'a', m_Book}, b{'b', m_Book}, c{'c', m_Book}, d{'d', m_Book}, e{'e', m_Book};
};

TEST_F(MonoManagerTest, CallbacksRunByTheirOrderThenByRegistration) {
    m_Passes.RegisterUpdate(a.Callback());
    m_Passes.RegisterUpdate(b.Callback());
    m_Passes.RegisterUpdate(c.Callback(), 1, MonoManager::UpdateMonoOrder::Pre);
    m_Passes.RegisterUpdate(d.Callback(), 1, 5);
    m_Passes.RegisterUpdate(e.Callback());
    // Pre puts c before the default order of a, b and e, and the order 5 puts d last.
    EXPECT_EQ(Frames(), "cabed");
    m_Passes.ClearAll();
    EXPECT_EQ(Frames(), "");
}

TEST_F(MonoManagerTest, TheThreePassesComeInTheFramesOrder) {
    m_Passes.RegisterLateUpdate(a.Callback());
    m_Passes.RegisterUpdate(b.Callback());
    m_Passes.RegisterFixedUpdate(c.Callback());
    EXPECT_EQ(Frames(2), "cbacba");
}

TEST_F(MonoManagerTest, AFrequencyLeavesPassesOut) {
    m_Passes.RegisterUpdate(a.Callback(), 3);
    m_Passes.RegisterUpdate(b.Callback(), 0);
    // Frame by frame this is b, b, ab, b, b, ab, b. A frequency of 3 runs in passes 3 and 6, and 0
    // acts like 1.
    EXPECT_EQ(Frames(7), "bbabbbabb");
}

TEST_F(MonoManagerTest, OneRemovalTakesTheLatestOfEqualRegistrations) {
    m_Passes.RegisterUpdate(a.Callback());
    m_Passes.RegisterUpdate(b.Callback());
    m_Passes.RegisterUpdate(a.Callback());
    m_Passes.UnRegisterUpdate(a.Callback());
    m_Passes.UnRegisterUpdate(c.Callback());
    // Had the first a been taken, this would be "ba".
    EXPECT_EQ(Frames(), "ab");
}

TEST_F(MonoManagerTest, ACallbackMayRemoveAnyRecordAndItsOwn) {
    for (Caller* caller : {&a, &b, &c, &d}) m_Passes.RegisterUpdate(caller->Callback());
    b.Then = [&] {
        for (Caller* caller : {&a, &b, &c}) m_Passes.UnRegisterUpdate(caller->Callback());
    };
    // c is removed before its turn and doesn't run, while d isn't skipped although three records
    // before it vanish.
    EXPECT_EQ(Frames(), "abd");
    EXPECT_EQ(Frames(), "d");
}

TEST_F(MonoManagerTest, ACallbackAddedDuringAPassRunsInItUnlessItIsTheVeryNext) {
    m_Passes.RegisterUpdate(a.Callback());
    a.Then = [&] {
        a.Then = [] {};
        m_Passes.RegisterUpdate(b.Callback());
    };
    // b lands directly behind the running a, so it has to wait for the next frame.
    EXPECT_EQ(Frames(), "a");
    a.Then = [&] {
        a.Then = [] {};
        m_Passes.RegisterUpdate(c.Callback());
    };
    // c lands behind b, not directly behind a, and so still runs in this pass.
    EXPECT_EQ(Frames(), "abc");
}

TEST_F(MonoManagerTest, AFailedOrLostReceiverDoesNotStopTheOthers) {
    auto lost = std::make_unique<Caller>('l', m_Book);
    m_Passes.RegisterUpdate(lost->Callback());
    m_Passes.RegisterUpdate(a.Callback(), 2);
    m_Passes.RegisterUpdate(b.Callback());
    lost.reset();
    a.Then = [&] {
        a.Then = [] {};
        throw Engine::Error("a stale reference");
    };
    Engine::ExpectReport("a stale reference");
    // Frame by frame this is b, ab, ab, b. The call that fails in frame 2 doesn't use up the wait,
    // so a is due again in frame 3 and counts anew from there.
    EXPECT_EQ(Frames(4), "bababb");
}

}  // namespace
}  // namespace Ashvane
