/*
 * Checks the life of a service derived from Manager: it's made by the first call of Instance, set
 * up once, and kept across scene changes unless a scene brought it. The nested Scribe counts its
 * set-ups, which tells a service that was made on demand from one that was merely found.
 */
#include "kit/runtime/Manager.h"

#include <gtest/gtest.h>

#include <thread>

#include "KitWorld.h"
#include "engine/scene/Callbacks.h"

namespace Halvexkit {

namespace {

class Scribe : public Manager<Scribe> {
public:
    int SetUps = 0;
    Scribe* Itself = nullptr;

protected:
    void InitImmediately() override {
        SetUps++;
        // Asks for the service during its own set-up. This must give the object being set up, not
        // start making another.
        Itself = &Instance();
    }
};

TEST(Manager, AServiceIsMadeAtItsFirstUseAndSurvivesSceneChanges) {
    KitWorld world;
    EXPECT_EQ(Engine::FindFirst<Scribe>(), nullptr);
    Scribe& scribe = Scribe::Instance();
    EXPECT_EQ(scribe.Object().Name, "Halvexkit::(anonymous namespace)::Scribe (Singleton)");
    EXPECT_EQ(scribe.SetUps, 1);
    EXPECT_EQ(scribe.Itself, &scribe);

    world.ChangeScene();
    EXPECT_EQ(&Scribe::Instance(), &scribe);
    EXPECT_EQ(scribe.SetUps, 1);
}

TEST(Manager, ADestroyedServiceIsMadeAnew) {
    KitWorld world;
    const int first = Scribe::Instance().InstanceId();
    Engine::DestroyNow(Scribe::Instance().Object());
    // Compares ids, because a new object might get the old one's address.
    EXPECT_NE(Scribe::Instance().InstanceId(), first);
    EXPECT_EQ(Scribe::Instance().SetUps, 1);
}

TEST(Manager, AServiceThatASceneBroughtStaysAsItIs) {
    KitWorld world;
    Scribe& placed = Engine::CreateObject("Placed").Add<Scribe>();
    EXPECT_EQ(&Scribe::Instance(), &placed);
    EXPECT_EQ(placed.Object().Name, "Placed");
    // A service placed in a scene is used without renaming it or calling InitImmediately.
    EXPECT_EQ(placed.SetUps, 0);

    world.ChangeScene();
    EXPECT_EQ(Scribe::Instance().SetUps, 1) << "the placed one went with its scene";
}

TEST(Manager, OtherThreadsUseAServiceButDontMakeIt) {
    KitWorld world;
    // The service doesn't exist yet, and another thread may not make it. Once the main thread has,
    // the same call works there.
    std::thread([] { EXPECT_THROW(Scribe::Instance(), Engine::Error); }).join();
    Scribe* const scribe = &Scribe::Instance();
    std::thread([&] { EXPECT_EQ(&Scribe::Instance(), scribe); }).join();
}

TEST(Manager, KnowsThatTheAppEnds) {
    KitWorld world;
    Scribe& scribe = Scribe::Instance();
    EXPECT_FALSE(Scribe::ShuttingDown());
    Engine::Callbacks::Quit(scribe);
    EXPECT_TRUE(Scribe::ShuttingDown());
}

}  // namespace

}  // namespace Halvexkit
