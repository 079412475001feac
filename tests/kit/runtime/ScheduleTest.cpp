#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <chrono>
#include <mutex>
#include <thread>

#include "KitWorld.h"
#include "engine/loop/MainThread.h"
#include "engine/loop/Time.h"
#include "kit/runtime/schedule/AsyncTaskManager.h"
#include "kit/runtime/schedule/DelayActionManager.h"
#include "kit/runtime/schedule/GeneralUpdate.h"
#include "kit/runtime/schedule/TimerManager.h"
#include "support/Reports.h"

namespace Halvexkit {

namespace {

using testing::ElementsAre;

class Schedule : public testing::Test {
protected:
    Engine::Listener<> Note(const std::string& text) {
        return Engine::BindClosure(Owner, [this, text] { Done.push_back(text); });
    }

    KitWorld World;
    Engine::Tracked Owner;
    std::vector<std::string> Done;
};

TEST_F(Schedule, TimersHearTheGameTimeOfEachFrame) {
    std::vector<float> heard;
    const auto hear = Engine::BindClosure(Owner, [&](float delta) { heard.push_back(delta); });
    TimerManager::Instance().AddDelegate({});
    TimerManager::Instance().AddDelegate(Engine::BindClosure(Owner, [&](float) {
        if (heard.empty()) TimerManager::Instance().AddDelegate(hear);
    }));
    World.Frame(0.25f);
    EXPECT_THAT(heard, ElementsAre()) << "who is added during a frame waits for the next one";
    Engine::Time::SetScale(0.5f);
    World.Frame(0.25f);
    EXPECT_THAT(heard, ElementsAre(0.125f));
}

TEST_F(Schedule, GeneralUpdatesMayAddOthers) {
    GeneralUpdate& updates = GeneralUpdate::Instance();
    updates.Register(Engine::BindClosure(Owner, [&] {
        if (Done.empty()) updates.Register(Note("added"));
        Done.push_back("first");
    }));
    World.Frame();
    EXPECT_THAT(Done, ElementsAre("first", "added"));
}

TEST_F(Schedule, TheLastRequestOfAKeyRunsOnceItIsDue) {
    DelayActionManager& delay = DelayActionManager::Instance();
    delay.DebounceInMainThread("now", 0, Note("now"));
    delay.DebounceInMainThread("", 0, Note("no key"));
    delay.DebounceInMainThread("none", 0, {});
    EXPECT_THAT(Done, ElementsAre("now"));

    delay.DebounceInMainThread("shop", 300, Note("early"));
    delay.DebounceInMainThread("next", 1, Note("next"));
    World.Run(0.2f);
    delay.DebounceInMainThread("shop", 300, Note("late"));
    World.Run(0.28f);
    EXPECT_THAT(Done, ElementsAre("now", "next"));
    World.Run(1);
    EXPECT_THAT(Done, ElementsAre("now", "next", "late"));

    delay.DebounceInMainThread("save", 300, Note("replaced"));
    delay.DebounceInMainThread("save", 0, Note("saved"));
    World.Run(1);
    EXPECT_THAT(Done, ElementsAre("now", "next", "late", "saved"));
}

TEST_F(Schedule, AFailingActionDoesntStopTheOthersAndMayBeRequestedAgain) {
    DelayActionManager& delay = DelayActionManager::Instance();
    const auto load = [&] {
        delay.DebounceInMainThread("load", 1, Note("loaded again"));
        throw Engine::Error("the load failed");
    };
    delay.DebounceInMainThread("load", 1, Engine::BindClosure(Owner, load));
    delay.DebounceInMainThread("after", 1, Note("after"));
    Engine::ExpectReport("the load failed");
    World.Run(1);
    EXPECT_THAT(Done, ElementsAre("after", "loaded again"));
}

TEST_F(Schedule, ADestroyedListenerIsntCalled) {
    auto shop = std::make_unique<Engine::Tracked>();
    const auto fail = Engine::BindClosure(*shop, [] { ADD_FAILURE(); });
    DelayActionManager::Instance().DebounceInMainThread("shop", 1, fail);
    shop.reset();
    World.Run(1);
}

TEST_F(Schedule, NoRequestOfAnotherThreadIsLost) {
    constexpr int threadCount = 4, each = 200;
    int done = 0;  // changed only on the main thread
    const auto count = Engine::BindClosure(Owner, [&] {
        EXPECT_TRUE(Engine::MainThread::IsCurrent());
        done++;
    });
    std::atomic<int> running = threadCount;
    std::vector<std::thread> threads;
    threads.reserve(threadCount);
    for (int thread = 0; thread < threadCount; thread++) {
        threads.emplace_back([&, thread] {
            for (int i = 0; i < each; i++) {
                DelayActionManager::Instance().DebounceInMainThread(std::to_string(thread * each + i), 1, count);
            }
            running--;
        });
    }
    while (running > 0) World.Frame(0.11f);
    for (std::thread& thread : threads) thread.join();
    World.Run(1);
    EXPECT_EQ(done, threadCount * each);
}

class Work : public AsyncTask::Task {
public:
    Work(std::vector<std::string>& done, std::string name) : m_Done(done), m_Name(std::move(name)) {}

    void Execute() override {
        EXPECT_FALSE(Engine::MainThread::IsCurrent());
        if (m_Name == "broken") throw Engine::Error("broken");
    }
    void OnFinish() override {
        EXPECT_TRUE(Engine::MainThread::IsCurrent());
        m_Done.push_back(m_Name + (exception ? " failed" : ""));
        if (m_Name == "grumpy") throw Engine::Error("grumpy");
    }

private:
    std::vector<std::string>& m_Done;
    std::string m_Name;
};

class AsyncTasks : public Schedule {
protected:
    void Add(const std::string& name) { AsyncTaskManager::Instance().AddTask(std::make_unique<Work>(Done, name)); }

    // Runs frames of length 0 until `count` tasks are done. Each frame may finish at most one.
    void WaitFor(std::size_t count) {
        const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        while (Done.size() < count && std::chrono::steady_clock::now() < limit) {
            const std::size_t before = Done.size();
            World.Frame(0);
            ASSERT_LE(Done.size(), before + 1);
        }
        ASSERT_EQ(Done.size(), count);
    }
};

TEST_F(AsyncTasks, ComeBackInTheirOrderOneAFrame) {
    for (const char* name : {"first", "broken", "grumpy", "last"}) Add(name);
    EXPECT_EQ(AsyncTaskManager::Instance().Object().Name, " AsyncTaskManager(Singleton)");
    WaitFor(4);
    EXPECT_THAT(Done, ElementsAre("first", "broken failed", "grumpy", "last"));
    EXPECT_TRUE(World.Logged("grumpy"));
}

TEST_F(AsyncTasks, TheThreadEndsAfterFiveIdleMinutesAndStartsAgain) {
    Add("first");
    WaitFor(1);
    World.Run(299, 1);
    EXPECT_FALSE(World.Logged("StopThread"));
    World.Run(2, 1);
    EXPECT_TRUE(World.Logged("StopThread"));
    Add("second");
    WaitFor(2);
}

}  // namespace

}  // namespace Halvexkit
