/*
 * Checks the ways to point at an object that may go away. Ref lasts until the object is destroyed,
 * while Lease and Listener also end with the object's current run, which EndRun closes. Event
 * keeps a list of listeners and calls them in the order in which they were added. Monster serves
 * as the target throughout, and its Heard list shows which calls arrived.
 */
#include <gtest/gtest.h>

#include <memory>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/Event.h"
#include "engine/base/Ref.h"

namespace Ashvane::Engine {

namespace {

// Has no link to Tracked, so a Ref<Named> shows that an interface can be referred to through an
// object that is tracked.
class Named {
public:
    virtual ~Named() = default;
    virtual int Number() const = 0;
};

class Monster : public Tracked, public Named {
public:
    int Number() const override { return 7; }
    void Hear(int word) { Heard.push_back(word); }
    void Leave(int) { Forget(); }

    std::vector<int> Heard;
};

TEST(Ref, ReadsAsNoneOnceItsObjectIsDestroyed) {
    auto monster = std::make_unique<Monster>();
    const Ref<Monster> ref = monster.get();
    const Ref<Named> asInterface = monster.get();
    const Ref<Named> converted = ref;
    EXPECT_EQ(ref.Get(), monster.get());
    EXPECT_EQ(asInterface->Number(), 7);
    EXPECT_EQ(converted, asInterface);
    const int id = monster->InstanceId();

    monster.reset();
    EXPECT_FALSE(ref);
    EXPECT_TRUE(ref == nullptr);
    // The id outlives the object, which is why the two dead references below still compare equal.
    EXPECT_EQ(ref.Id(), id);
    EXPECT_EQ(converted, asInterface) << "still the same thing";
    EXPECT_THROW(asInterface->Number(), MissingObject);
}

TEST(Ref, NeverNamesALaterThingInTheSamePlace) {
    auto first = std::make_unique<Monster>();
    const Ref<Monster> ref = first.get();
    first.reset();
    for (int i = 0; i < 2000; i++) {  // the identity slot is reused
        const Monster later;
        ASSERT_EQ(ref.Get(), nullptr);
        ASSERT_NE(later.InstanceId(), ref.Id());
    }
}

TEST(Ref, ACopyHasAnIdentityOfItsOwn) {
    const Monster original;
    Monster copy = original;
    EXPECT_NE(copy.InstanceId(), original.InstanceId());
    const int id = copy.InstanceId();
    // Assignment copies the contents but must leave the identity alone, or references to the copy
    // would change their target.
    copy = original;
    EXPECT_EQ(copy.InstanceId(), id);
}

TEST(Lease, ReadsAsNoneOnceItsObjectIsBackInThePool) {
    Monster pooled;
    const Ref<Monster> ref = &pooled;
    const Lease<Monster> lease = &pooled;
    EXPECT_EQ(lease.Get(), &pooled);
    pooled.EndRun();
    EXPECT_EQ(lease.Get(), nullptr);
    EXPECT_THROW(lease->Number(), MissingObject);
    EXPECT_EQ(ref.Get(), &pooled);
    // A lease taken after EndRun belongs to the new run, though the object is the same.
    EXPECT_EQ(Lease<Monster>(&pooled).Get(), &pooled) << "the next run";
}

TEST(Listener, DoesNothingOnceItsReceiverIsDestroyed) {
    auto monster = std::make_unique<Monster>();
    const Listener<int> listener = Bind<&Monster::Hear>(*monster);
    EXPECT_EQ(listener, Bind<&Monster::Hear>(*monster));
    EXPECT_FALSE(listener == Bind<&Monster::Leave>(*monster));
    listener(1);
    EXPECT_EQ(monster->Heard, std::vector{1});
    // Silences the listener although the monster still exists: the 2 below isn't heard.
    monster->EndRun();
    listener(2);
    EXPECT_EQ(monster->Heard, std::vector{1});
    monster.reset();
    EXPECT_TRUE(listener.Gone());
    // Passes if it does nothing, since there is no receiver left.
    listener(3);
}

TEST(Listener, KeepsAReceiverThatNothingElseHolds) {
    auto monster = std::make_shared<Monster>();
    const std::weak_ptr<Monster> watch = monster;
    // Moving the shared_ptr in makes the listener the sole owner. The bindings by reference above
    // hold nothing.
    Listener<int> listener = Bind<&Monster::Hear>(std::move(monster));
    listener(4);
    EXPECT_EQ(watch.lock()->Heard, std::vector{4});
    // Dropping the binding destroys the monster, which the weak_ptr shows.
    listener = {};
    EXPECT_TRUE(watch.expired());
}

TEST(Event, CallsThoseWhoListenedWhenItWasRaised) {
    Event<int> event;
    Monster first, second;
    // Kept in a variable because Remove needs this same listener later.
    const auto joins = BindClosure(first, [&](int word) {
        first.Hear(word);
        event.Add(Bind<&Monster::Hear>(second));
    });
    event.Add(joins);
    event.Raise(1);
    EXPECT_TRUE(second.Heard.empty()) << "joins the next raise";
    // Otherwise the second raise would add another entry for the second monster.
    event.Remove(joins);
    event.Raise(2);
    EXPECT_EQ(first.Heard, std::vector{1});
    EXPECT_EQ(second.Heard, std::vector{2});
}

TEST(Event, RemovesTheLastOfEqualListeners) {
    Event<int> event;
    Monster monster, other;
    for (Monster* each : {&monster, &other, &monster}) event.Add(Bind<&Monster::Hear>(*each));
    // One of the two equal entries goes, so the monster hears 5 once.
    event.Remove(Bind<&Monster::Hear>(monster));
    event.Add(BindClosure(monster, [](int) { throw Error("enough"); }));
    event.Add(Bind<&Monster::Hear>(other));
    // The listeners are now monster, other, the one that throws, and other again. The error leaves
    // Raise before the last is reached.
    EXPECT_THROW(event.Raise(5), Error);
    EXPECT_EQ(monster.Heard, std::vector{5});
    EXPECT_EQ(other.Heard, std::vector{5}) << "the failure ended the raise";
}

}  // namespace

}  // namespace Ashvane::Engine
