/*
 * Exercises the event bus with a fixture that gives each test one bus, one receiver and one list
 * of heard texts. Listeners are closures bound to a receiver, or handler objects. An event is made
 * by Trigger on the bus, filled by Data, and delivered by a second Trigger or by
 * TriggerInMainThread, which waits for a frame. The tests pin down which listeners an event
 * reaches, what a dead receiver or a throwing listener does to a round, and that events of one
 * scene object stay apart from those of the bus.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include "KitWorld.h"
#include "kit/runtime/KitKinds.h"
#include "kit/runtime/events/AccountEvents.h"
#include "kit/runtime/events/AdEvents.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/runtime/events/LinkEvents.h"
#include "kit/runtime/events/ObjectSubject.h"
#include "kit/runtime/events/ProfileEvents.h"
#include "kit/runtime/events/UpdateEvents.h"
#include "support/Reports.h"

namespace Halvexkit {

namespace {

using testing::ElementsAre;

class Hearer : public Engine::Tracked, public IEventHandler<DownloadFileEvent> {
public:
    std::vector<std::string> Heard;
    void OnNotify(const DownloadFileEvent& event) override { Heard.push_back(event.name + " " + event.stage); }
};

class Events : public testing::Test {
protected:
    // Subscribes a listener that writes its name and the event's value into `Heard`.
    std::shared_ptr<IEventHandler<CheckUpdateEvent>> Note(const std::string& name) {
        // The closure is bound to Owner and stays subscribed even when the caller drops the
        // returned handler, which is needed just for unsubscribing.
        return Bus.Subscribe(Engine::BindClosure(
            Owner, [this, name](const CheckUpdateEvent& event) { Heard.push_back(name + event.errno_); }));
    }

    // Members are initialised in this order, so the world exists before the bus is fetched and is
    // torn down after the receiver and the list.
    KitWorld World;
    EventManager& Bus = EventManager::Instance();
    Engine::Tracked Owner;
    std::vector<std::string> Heard;
};

TEST_F(Events, ReachThoseWhoHadSubscribedWhenTheEventWasMade) {
    Bus.Trigger<CheckUpdateEvent>().Trigger();  // without listeners
    const auto first = Note("first");
    Note("second");
    // The event takes its listeners here, while these are first and second. Removing first and
    // adding third afterwards changes later events, but not this one.
    const CheckUpdateEvent event =
        Bus.Trigger<CheckUpdateEvent>().Data(CheckUpdateEvent::CHECK_UPDATE_EVENT_TYPE_FINISH, {}, "!");
    Bus.Unsubscribe(*first);
    Note("third");
    event.Trigger();
    EXPECT_THAT(Heard, ElementsAre("first!", "second!"));

    Heard.clear();
    Bus.Trigger<CheckUpdateEvent>().Trigger();
    EXPECT_THAT(Heard, ElementsAre("second", "third"));
    // Unsubscribing a handler that has already left still returns true.
    EXPECT_TRUE(Bus.Unsubscribe(*first)) << "it wasn't subscribed any more";
}

TEST_F(Events, CallAHandlerOnceAndOnlyWhileItLives) {
    DownloadFileEvent late;
    {
        Hearer hearer;
        Bus.Subscribe<DownloadFileEvent>(hearer);
        // A second subscription of the same handler adds nothing: the event below is heard once.
        Bus.Subscribe<DownloadFileEvent>(hearer);
        Bus.Trigger<DownloadFileEvent>().Data("table.ab", "finish", 7, "").Trigger();
        EXPECT_THAT(hearer.Heard, ElementsAre("table.ab finish"));
        // Made while the hearer lives but fired after its destruction, to show that an event
        // doesn't keep its handlers alive and skips the dead ones.
        late = Bus.Trigger<DownloadFileEvent>();
        EXPECT_TRUE(late.HasHandlers());
    }
    EXPECT_FALSE(late.HasHandlers());
    late.Trigger();
}

TEST_F(Events, CountNoHandlerWhoseReceiverIsGone) {
    const auto held = std::make_shared<int>();
    {
        const Engine::Tracked screen;
        // The closure owns a copy of held, so the use count tells whether the bus still stores it.
        Bus.Subscribe(Engine::BindClosure(screen, [held](const CheckUpdateEvent&) {}));
        EXPECT_TRUE(Bus.Trigger<CheckUpdateEvent>().HasHandlers());
    }
    EXPECT_FALSE(Bus.Trigger<CheckUpdateEvent>().HasHandlers());
    // By the time another listener has subscribed, the dead closure must be gone, leaving the
    // test's own pointer as the single owner.
    Note("next");
    EXPECT_EQ(held.use_count(), 1) << "its closure was freed";
}

TEST_F(Events, AHandlerWhoseReceiverIsGoneMayEndAnotherOne) {
    struct Subscription {
        std::shared_ptr<IEventHandler<CheckUpdateEvent>> Handler;
        // Runs when the last closure holding it is freed, so the bus is asked to unsubscribe one
        // handler while it's dropping another.
        ~Subscription() { EventManager::Instance().Unsubscribe(*Handler); }
    };
    for (int i = 0; i < 6; i++) {
        const auto held = std::make_shared<Subscription>(Note("ended"));
        const Engine::Tracked screen;
        // The screen dies at the end of this pass, and the dead closure then holds the last
        // reference to the subscription. Dropping it must also end the "ended" listener without
        // upsetting the bus's list.
        Bus.Subscribe(Engine::BindClosure(screen, [held](const CheckUpdateEvent&) {}));
    }
    Note("next");
    Bus.Trigger<CheckUpdateEvent>().Trigger();
    EXPECT_THAT(Heard, ElementsAre("next"));
}

TEST_F(Events, AFailingHandlerEndsTheRound) {
    Note("first");
    // The exception leaves Trigger and reaches the caller, so third, which subscribed later, isn't
    // called.
    Bus.Subscribe(Engine::BindClosure(Owner, [](const CheckUpdateEvent&) { throw Engine::Error("no"); }));
    Note("third");
    EXPECT_THROW(Bus.Trigger<CheckUpdateEvent>().Trigger(), Engine::Error);
    EXPECT_THAT(Heard, ElementsAre("first"));
}

TEST_F(Events, QueuedOnesAreFiredOnTheMainThreadInTheNextFrame) {
    const auto note = Note("");
    const auto queue = [&](const std::string& text) {
        Bus.Trigger<CheckUpdateEvent>().Data({}, {}, text).TriggerInMainThread();
    };
    // Subscribed after the note, so a text is written into Heard before this listener throws or
    // queues another.
    Bus.Subscribe(Engine::BindClosure(Owner, [&](const CheckUpdateEvent& event) {
        if (event.errno_ == "1") throw Engine::Error("the second fails");
        if (event.errno_ == "2") queue("3");
    }));
    // The thread has ended before the check, yet nothing is heard, because just a frame of the
    // world fires queued events.
    std::thread([&] {
        for (const char* text : {"0", "1", "2"}) queue(text);
    }).join();
    EXPECT_THAT(Heard, ElementsAre());

    Engine::ExpectReport("the second fails");
    World.Frame();
    EXPECT_THAT(Heard, ElementsAre("0", "1")) << "a failure ends the frame's round";
    // The 2 left over from the failed round comes first. The 3 queued while it is handled is still
    // fired within this frame.
    World.Frame();
    EXPECT_THAT(Heard, ElementsAre("0", "1", "2", "3"));
}

TEST_F(Events, AnyThreadSubscribesAndFires) {
    std::atomic<int> heard = 0;
    std::vector<std::thread> threads;
    threads.reserve(4);
    for (int i = 0; i < 4; i++) {
        threads.emplace_back([&] {
            for (int round = 0; round < 100; round++) {
                const auto handler = Bus.Subscribe(Engine::BindClosure(Owner, [&](const LoginEvent&) { heard++; }));
                Bus.Trigger<LoginEvent>().Trigger();
                Bus.Unsubscribe(*handler);
            }
        });
    }
    for (std::thread& thread : threads) thread.join();
    // Each of the 4 x 100 events reaches at least its own thread's handler. It may also reach
    // those of other threads, so 400 is the lower bound.
    EXPECT_GE(heard, 400);
    Bus.Trigger<LoginEvent>().Trigger();
    const int last = heard;
    Bus.Trigger<LoginEvent>().Trigger();
    EXPECT_EQ(heard, last) << "everybody has left";
}

TEST_F(Events, TakeTheirPayload) {
    const DeepLinkEvent empty = Bus.Trigger<DeepLinkEvent>().Data({});
    EXPECT_TRUE(empty.rawData.empty());
    NameValues link;
    link["title"] = "Sale", link["place"] = "hub";
    const DeepLinkEvent event = Bus.Trigger<DeepLinkEvent>().Data(link);
    EXPECT_EQ(event.title, "Sale");
    // A name that the link lacks gives an empty text.
    EXPECT_EQ(event.route, "");
    EXPECT_EQ(event.rawData, link);

    // A negative amount leaves the cut at 0, and a positive one is taken as it is.
    EXPECT_EQ(AdsOnCurrencySpend().Data("gold", -5).cut, 0);
    EXPECT_EQ(AdsOnCurrencySpend().Data("gold", 5).cut, 5);
}

TEST_F(Events, OfOneObjectReachOnlyItsSubscribers) {
    Engine::SceneObject& door = Engine::CreateObject("Door");
    Engine::SceneObject& wall = Engine::CreateObject("Wall");
    // The door gets a subject and the wall doesn't, so subscribing at the wall fails and logs its
    // name.
    door.Add<ObjectSubject>();
    Hearer hearer;
    EXPECT_TRUE(ObjectSubjectExtension::Subscribe<DownloadFileEvent>(&door, hearer));
    EXPECT_FALSE(ObjectSubjectExtension::Subscribe<DownloadFileEvent>(&wall, hearer));
    EXPECT_FALSE(ObjectSubjectExtension::Unsubscribe<DownloadFileEvent>(nullptr, hearer));
    EXPECT_TRUE(World.Logged("Wall"));

    // Firing for an object without a subject is allowed and reaches nobody, and the bus's own
    // event doesn't reach the door's subscriber either.
    ObjectSubjectExtension::Notification<DownloadFileEvent>(&wall).Trigger();
    Bus.Trigger<DownloadFileEvent>().Trigger();
    EXPECT_THAT(hearer.Heard, ElementsAre());
    ObjectSubjectExtension::Notification<DownloadFileEvent>(&door).Data("a", "b", 0, "").Trigger();
    EXPECT_THAT(hearer.Heard, ElementsAre("a b"));

    Ashvane::AddKitKinds();
    // The copy doesn't take over the door's subscribers, so the event sent to it leaves the list
    // as it was.
    const Engine::SceneObject& copy = Engine::Clone(door);
    ObjectSubjectExtension::Notification<DownloadFileEvent>(&copy).Data("c", "d", 0, "").Trigger();
    EXPECT_THAT(hearer.Heard, ElementsAre("a b"));
    EXPECT_FALSE(World.Logged("Door"));
}

}  // namespace

}  // namespace Halvexkit
