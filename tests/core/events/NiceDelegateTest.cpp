/*
 * Raises delegates and typed events, and compares the order in which listeners wrote their names
 * into one shared book. The listeners can carry an action that changes the list, raises again or
 * destroys the list's owner in the middle of a raise. Further tests let listeners die, end as a
 * group or throw. The expected strings therefore show both who was called and when.
 */
#include "core/events/NiceDelegate.h"

#include <gtest/gtest.h>

#include <functional>

#include "core/events/EventDispatcher.h"
#include "engine/base/Error.h"
#include "engine/base/ListenerGroup.h"
#include "support/Reports.h"

namespace Ashvane {
namespace {

using Engine::Bind;

struct DoorClosed {};
struct DoorOpened {};
struct Measured {
    float Percent = 0;
};

// Notes its name when called, then runs the action of the test.
struct Hearer : Engine::Tracked {
    Hearer(char name, std::string& book) : Name(name), Book(book) {}
    void Hear() {
        Book += Name;
        // The action is taken out before it runs, so it runs once. An action that raises the same
        // list again meets a listener that just notes its name, and the recursion ends.
        std::exchange(Then, [] {})();
    }
    void HearClosed(const DoorClosed&) { Hear(); }
    void HearOpened(const DoorOpened&) { Hear(); }
    void HearPercent(const Measured& event) { Book += Name + std::to_string(int(event.Percent)); }

    char Name;
    std::string& Book;
    std::function<void()> Then = [] {};
};

class NiceDelegateTest : public testing::Test {
protected:
    // Empties the book as it returns it, so each result holds what was written since the last
    // call, including what another list wrote just before.
    std::string Raise() {
        m_List.Invoke();
        return std::exchange(m_Book, "");
    }
    static auto Of(Hearer& hearer) { return Bind<&Hearer::Hear>(hearer); }

    Engine::WorldState m_State;
    // Declared before the hearers, which keep a reference to it.
    std::string m_Book;
    Hearer a{'a', m_Book}, b{'b', m_Book}, c{'c', m_Book}, d{'d', m_Book};
    NiceDelegate<> m_List;
};

TEST_F(NiceDelegateTest, ListenersAreCalledByPriorityAndOnceEach) {
    m_List.AddListener(Of(a));
    m_List.AddListener(Of(b), -1);
    m_List.AddListener(Of(c));
    // A listener that is already in the list keeps its place: with -5 it would come before b, yet
    // the raise gives "bac".
    m_List.AddListener(Of(a), -5);
    m_List.AddListener({});
    EXPECT_EQ(Raise(), "bac");
    m_List -= Of(d);
    m_List -= Of(b);
    // Added anew without a priority, b loses its earlier -1 and goes behind c.
    m_List += Of(b);
    // Four places are counted although three listeners answer; the raise clears the one left over.
    EXPECT_EQ(m_List.Count(), 4);
    EXPECT_EQ(Raise(), "acb");
    EXPECT_EQ(m_List.Count(), 3);
}

TEST_F(NiceDelegateTest, ListenersOfAGroupEndTogetherAndCanBeAddedAgain) {
    Engine::ListenerGroup group;
    NiceDelegate<> other;
    // Binds the same method of a twice, which must count as one listener, and spreads the group
    // over two lists.
    const auto join = [&] {
        (m_List += group.Bind<&Hearer::Hear>(a)) += group.Bind<&Hearer::Hear>(a);
        other += group.Bind<&Hearer::Hear>(b);
    };
    m_List += Of(c);
    join();
    other.Invoke();
    EXPECT_EQ(Raise(), "bca");
    c.Then = [&] { group.End(); };  // in the middle of a raise
    other.Invoke();
    // The b comes from the other list. Then c ends the group, and a, which stands later in the
    // raise under way, is no longer called.
    EXPECT_EQ(Raise(), "bc");
    other.Invoke();
    EXPECT_EQ(Raise(), "c");
    join();
    other.Invoke();
    EXPECT_EQ(Raise(), "bca");
}

TEST_F(NiceDelegateTest, AListenerMayRemoveAnyAndAddAny) {
    ((m_List += Of(a)) += Of(b)) += Of(c);
    a.Then = [&] {
        m_List -= Of(a);
        m_List -= Of(b);
        m_List.AddListener(Of(d), -1);
    };
    // Removal works at once, so b is skipped, while d waits for the next raise, where its -1 puts
    // it before c.
    EXPECT_EQ(Raise(), "ac");
    EXPECT_EQ(m_List.Count(), 2);
    EXPECT_EQ(Raise(), "dc");
    d.Then = [&] { m_List.Clear(); };
    // Clearing the list also ends the raise under way, so c is not reached.
    EXPECT_EQ(Raise(), "d");
    EXPECT_EQ(m_List.Count(), 0);
}

TEST_F(NiceDelegateTest, ARaiseInsideARaiseOfTheSameListIsWhole) {
    ((m_List += Of(a)) += Of(b)) += Of(c);
    a.Then = [&] {
        m_List -= Of(b);
        m_List += Of(d);
        m_List.Invoke();
    };
    // The outer raise calls a, whose action starts an inner raise of a, c and d. The outer one
    // then goes on with c and leaves out d, which was added after it began.
    EXPECT_EQ(Raise(), "aacdc");
    EXPECT_EQ(m_List.Count(), 3);
}

TEST_F(NiceDelegateTest, AnErrorNamesItsListenerAndDoesNotStopTheOthers) {
    ((m_List += Of(a)) += Of(b)) += Of(c);
    b.Then = [] { throw Engine::Error("no"); };
    Engine::ExpectReport("执行委托[Hearer.Hear]失败 => \nError: no");
    // The name of b is in the book because it is written before the action throws.
    EXPECT_EQ(Raise(), "abc");
}

TEST_F(NiceDelegateTest, DestroyedListenersAreRemoved) {
    auto gone = std::make_unique<Hearer>('g', m_Book);
    (m_List += Of(*gone)) += Of(a);
    gone.reset();
    EXPECT_EQ(Raise(), "a");
    EXPECT_EQ(m_List.Count(), 1);
}

TEST_F(NiceDelegateTest, AListenerOwnedByTheListMayRemoveItselfDuringItsCall) {
    auto receiver = std::make_shared<Hearer>('r', m_Book);
    Hearer& held = *receiver;
    const std::weak_ptr<Hearer> life = receiver;
    // The list now holds the sole shared pointer; held and life do not keep the receiver alive.
    m_List += Bind<&Hearer::Hear>(std::move(receiver));
    held.Then = [&] {
        // A binding by plain reference equals the owning one, so it can be used to remove it. The
        // receiver must still live until its call returns.
        m_List -= Of(held);
        EXPECT_FALSE(life.expired());
    };
    EXPECT_EQ(Raise(), "r");
    EXPECT_TRUE(life.expired());
}

TEST_F(NiceDelegateTest, AListenerMayEndTheOwnerOfTheList) {
    auto owner = std::make_unique<NiceDelegate<>>();
    // The closure reads its captured string after the list is gone, so the raise has to keep the
    // closure alive while it runs.
    const auto own = Engine::BindClosure(a, [&, mark = std::string(50, '!')] {
        owner.reset();
        m_Book += mark[0];  // the closure outlives the list that held it
    });
    ((*owner += Of(b)) += own) += Of(c);
    b.Then = [&] { owner->Invoke(); };
    owner->Invoke();
    // The outer b raises again, the inner b just notes its name, and the closure then destroys the
    // list and adds the mark. After that c is called by neither raise.
    EXPECT_EQ(m_Book, "bb!") << "neither raise goes on";
}

TEST_F(NiceDelegateTest, EventsReachTheListenersOfTheirTypeAlsoFromInsideAnotherEvent) {
    EventDispatcher<DoorClosed>::AddListener(Bind<&Hearer::HearClosed>(a));
    EventDispatcher<DoorClosed>::AddListener(Bind<&Hearer::HearClosed>(b));
    EventDispatcher<DoorOpened>::AddListener(Bind<&Hearer::HearOpened>(c));
    EventDispatcher<Measured>::AddListener(Bind<&Hearer::HearPercent>(d));
    a.Then = [&] {
        EventDispatcher<DoorClosed>::RemoveListener(Bind<&Hearer::HearClosed>(a));
        EventDispatcher<DoorOpened>::Invoke({});
    };
    EventDispatcherExtension::Invoke(DoorClosed());
    EventDispatcherExtension::Invoke(DoorClosed());
    EventDispatcher<Measured>::Invoke({.Percent = 3});
    // The first event gives a, then c from the event raised inside it, then b. By the second a has
    // removed itself, so b alone answers, and d3 is the measured value.
    EXPECT_EQ(m_Book, "acbbd3");
}

TEST_F(NiceDelegateTest, AListThatIsNeverRaisedForgetsListenersThatAreGone) {
    m_List += Of(a);
    for (int i = 0; i < 1000; i++) {
        Hearer passing('p', m_Book);
        m_List += Of(passing);
    }
    // Adding has to drop dead listeners by itself, since no raise does it here; otherwise 1001
    // would be counted.
    EXPECT_LT(m_List.Count(), 100);
    EXPECT_EQ(Raise(), "a");
}

}  // namespace
}  // namespace Ashvane
