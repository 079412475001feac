/*
 * Tests the pools that hand out copies of templates, held objects, components and assets. The
 * fixture puts one template, "Spark", into the world's asset store and collects what the pools
 * deliver through its listeners. A request that needs a new instance is answered during a later
 * frame, whereas one that finds a released instance is answered within the call. The tests use
 * this difference to tell a new instance from a reused one, so where they run a frame matters.
 */
#include <gtest/gtest.h>

#include "core/assets/AddressableComponentPool.h"
#include "core/assets/AddressableGameobjectPool.h"
#include "core/helpers/DontDestroy.h"
#include "core/pools/AssetPool.h"
#include "core/pools/AsyncPrefabPool.h"
#include "core/pools/ComponentPool.h"
#include "core/pools/PrefabPool.h"
#include "engine/assets/DataAssets.h"
#include "engine/data/Kinds.h"
#include "support/GameWorld.h"

namespace Ashvane {

class Spark : public Engine::Component {};

}  // namespace Ashvane

// Stands outside the namespace and names the type in full, which is why the namespace is closed
// before it and opened again after it.
DESCRIBE(Ashvane::Spark, ());

namespace Ashvane {
namespace {

using Engine::SceneObject;
using Engine::Vector3;
using Sparks = AddressableComponentPool<Spark>;

class InstancePoolTest : public testing::Test, public Engine::Tracked {
public:
    // The listeners are public because tests bind them as `&InstancePoolTest::...`. The test
    // classes are derived from the fixture, and C++ doesn't let a derived class form such a
    // pointer to a protected member.
    void Take(Spark* spark) { m_Taken.push_back(spark); }
    void TakeObject(SceneObject* object) { m_Objects.push_back(object); }
    void TakeWith(Spark* spark, const std::string& note) {
        Take(spark);
        m_Note = note;
    }

protected:
    InstancePoolTest() {
        // Both kinds are registered before the template is built from an object with these
        // components.
        Engine::Kinds<Engine::Component>::Add<Engine::Transform>("Transform");
        Engine::Kinds<Engine::Component>::Add<Spark>("Spark");
        auto original = std::make_unique<SceneObject>("Spark");
        original->Add<Spark>();
        // The unusual height lets a test tell the authored position from one that the pool has
        // reset to zero.
        original->GetTransform().SetLocalPosition({0, 5, 0});
        auto made = std::make_unique<Engine::Template>();
        made->SetOriginal(std::move(original));
        // Members are constructed before this body runs, so `m_World` exists and the store belongs
        // to it.
        Engine::PerWorld<Engine::AssetStore>().Put("Spark", std::move(made));
    }
    auto Taker() { return Engine::Bind<&InstancePoolTest::Take>(*this); }
    Spark* Last() const { return m_Taken.empty() ? nullptr : m_Taken.back(); }

    GameWorld m_World;
    std::vector<Spark*> m_Taken;
    std::vector<SceneObject*> m_Objects;
    std::string m_Note;
};

TEST_F(InstancePoolTest, AnInstanceIsMadeOnlyWhenAllAreInUse) {
    Sparks::GetGameObject("Spark", Vector3{1, 0, 0}, Taker());
    EXPECT_EQ(Last(), nullptr);
    m_World.Frame();
    Spark* const first = Last();
    EXPECT_EQ(first->GetTransform().Position(), (Vector3{1, 0, 0}));
    const Engine::Lease<Spark> run = first;
    Sparks::Release(first);
    // Releasing ends the lease although the object itself survives in the pool.
    EXPECT_FALSE(first->Object().Active() || run);

    Sparks::GetGameObject("Spark", Vector3{2, 0, 0}, Taker(), std::nullopt, Vector3{3, 3, 3});
    Sparks::GetGameObject("Spark", Vector3{4, 0, 0}, Taker());
    // No frame has run since the two requests. The first was answered at once with the released
    // instance; the second found none free and has to wait for the next frame.
    EXPECT_EQ(m_Taken, (std::vector{first, first}));
    EXPECT_TRUE(first->Object().Active());
    EXPECT_EQ(first->GetTransform().LocalScale(), (Vector3{3, 3, 3}));
    m_World.Frame();
    EXPECT_EQ(m_Taken.size(), 3u);
    EXPECT_NE(Last(), first);
}

TEST_F(InstancePoolTest, AReusedInstanceBeginsAtTheOriginOfItsNewParent) {
    Engine::Transform& parent = Engine::CreateObject("Parent").GetTransform();
    parent.SetPosition({0, 0, 7});
    Sparks::GetGameObject("Spark", parent, Taker());
    m_World.Frame();
    EXPECT_EQ(Last()->GetTransform().LocalPosition(), (Vector3{0, 5, 0}));  // as authored
    Last()->GetTransform().SetLocalRotation(Engine::AngleAxis(30, {0, 1, 0}));
    // The rotation is changed before the release so that the next request has something to reset.
    Sparks::ReleasePath("Spark");
    Sparks::GetGameObject("Spark", parent, Taker());
    EXPECT_EQ(Last()->GetTransform().Position(), (Vector3{0, 0, 7}));
    EXPECT_EQ(Last()->GetTransform().LocalRotation(), Engine::Quaternion());
    Last()->GetTransform().SetLocalPosition({1, 1, 1});
    Sparks::ReleaseAll();
    // With a scale in the request, the local position stays as the last user left it, here (1, 1,
    // 1), and isn't reset.
    Sparks::GetGameObject("Spark", parent, Taker(), std::nullopt, Vector3{2, 2, 2});
    EXPECT_EQ(Last()->GetTransform().LocalPosition(), (Vector3{1, 1, 1}));
}

TEST_F(InstancePoolTest, DestroyedInstancesArentReused) {
    // Filling the pool ahead also reports the new instances to the listener, but leaves them
    // inactive.
    Sparks::AddCapacity("Spark", 2, Taker());
    m_World.Frame();
    ASSERT_EQ(m_Taken.size(), 2u);
    EXPECT_FALSE(m_Taken[0]->Object().Active() || m_Taken[1]->Object().Active());
    // The destroyed instance is still waiting in the pool. The next request has to skip it and
    // deliver the other one.
    Engine::Destroy(m_Taken[1]->Object());
    Sparks::GetGameObject("Spark", Vector3(), Taker());
    EXPECT_EQ(Last(), m_Taken[0]);
    const Engine::Ref<Spark> used = Last();
    // The end of the systems destroys instances that are in use, too, though it takes a frame to
    // show.
    SystemController::AllSystemExit().Raise();
    m_World.Frame();
    EXPECT_FALSE(used);
}

TEST_F(InstancePoolTest, MissingTemplatesAndDestroyedListenersGetNoInstance) {
    Sparks::GetGameObject("Nothing", Vector3(), Taker());
    // The template exists but has no such component, so the copy can't be delivered and must not
    // stay in the scene.
    AddressableComponentPool<DontDestroy>::GetGameObject("Spark", Vector3(), Engine::Listener<DontDestroy*>());
    {
        struct Passing : Engine::Tracked {
            void Take(Spark*) { ADD_FAILURE(); }
        } passing;
        // The listener goes out of scope before the template has loaded, so the answer arrives
        // when nobody is left to take it.
        Sparks::GetGameObject("Spark", Vector3(), Engine::Bind<&Passing::Take>(passing));
    }
    m_World.Frame();
    EXPECT_TRUE(m_Taken.empty());
    EXPECT_EQ(Engine::FindFirst<Spark>(), nullptr) << "nor is one left that lacks the component";
    // `PassOn` turns a listener with two parameters into one with a single parameter by storing
    // the note for it.
    const auto more = AddressableUtility::PassOn(Engine::Bind<&InstancePoolTest::TakeWith>(*this), "a note");
    Sparks::GetGameObject("Spark", Vector3(), more);
    m_World.Frame();
    EXPECT_EQ(m_Note, "a note");
}

TEST_F(InstancePoolTest, EachRequestPassesOnItsArgumentAlsoWhenItFails) {
    struct Asker : Engine::Tracked {
        std::vector<std::pair<bool, std::string>> Answers;
        void Take(SceneObject* object, const std::string& note) { Answers.emplace_back(object != nullptr, note); }
    } asker;
    const auto take = Engine::Bind<&Asker::Take>(asker);
    AddressableUtility::GetGameObject("Spark", take, "one");
    AddressableUtility::GetGameObject("Nothing", Vector3(), Engine::Quaternion(), take, "other");
    m_World.Frame();
    // A failed request still answers, with null and its own note, so a caller can tell which of
    // its requests failed.
    EXPECT_EQ(asker.Answers, (std::vector<std::pair<bool, std::string>>{{true, "one"}, {false, "other"}}));
}

TEST_F(InstancePoolTest, ObjectsArePooledTheSameWay) {
    AddressableGameobjectPool& pool = *SystemController::AddressableGameobjectPool;
    const auto taker = Engine::Bind<&InstancePoolTest::TakeObject>(*this);
    pool.GetGameObject("Spark", Vector3(), taker);
    m_World.Frame();
    pool.ReleaseGameObject(m_Objects.at(0));
    pool.GetGameObject("Spark", Vector3(), taker);
    EXPECT_EQ(m_Objects.at(1), m_Objects[0]);
    const Engine::Ref<SceneObject> instance = m_Objects[0];
    // Ends the pool while the instance is in use, not released; it is destroyed all the same.
    pool.OnEnd();
    m_World.Frame();
    EXPECT_FALSE(instance);
}

TEST_F(InstancePoolTest, APoolOfOneTemplateWaitsForItOnceAndThenAnswersAtOnce) {
    AsyncPrefabPool<Spark> pool("Spark");
    // The argument decides whether the instance is handed over active. Both calls are made before
    // the template has loaded and are completed by the same load.
    const Engine::Pending<Spark*> first = pool.Pop(true), second = pool.Pop(false);
    EXPECT_FALSE(first.Done());
    m_World.Frame();
    ASSERT_TRUE(first.Done() && second.Done());
    Spark* const spark = first.Value();
    EXPECT_TRUE(spark->Object().Active());
    EXPECT_FALSE(second.Value()->Object().Active());
    EXPECT_EQ(spark->GetTransform().Parent(), &pool.Root());

    TransformFollower::Begin(&spark->GetTransform(), &Engine::CreateObject("Target").GetTransform());
    pool.Push(spark);
    // The second push must be ignored. If the instance were stored twice, the two calls of `Pop`
    // below would give the same one to two owners.
    pool.Push(spark);
    EXPECT_EQ(spark->Object().Name, "Spark");
    EXPECT_EQ(pool.Pop(false).Value(), spark);
    EXPECT_FALSE(spark->Object().Active());
    EXPECT_NE(pool.Pop(false).Value(), spark);
    spark->GetTransform().SetPosition({9, 9, 9});
    m_World.Frame();
    EXPECT_EQ(spark->GetTransform().Position(), (Vector3{9, 9, 9}));  // the instance doesn't follow anything any more
}

TEST_F(InstancePoolTest, APoolWithoutItsTemplateOrAfterItsEndAnswersNone) {
    AsyncPrefabPool<Spark> nowhere("Nowhere");
    auto ending = std::make_unique<AsyncPrefabPool<Spark>>("Spark");
    const Engine::Pending<Spark*> none = nowhere.Pop(true), late = ending->Pop(true);
    // The pool ends while a request is pending. That request must still complete, with null, or
    // whoever waits for it would wait for ever.
    ending.reset();
    m_World.Frame();
    EXPECT_EQ(none.Value(), nullptr);
    EXPECT_EQ(late.Value(), nullptr);

    AsyncPrefabPool<Spark> disposed("Spark");
    const Engine::Pending<Spark*> last = disposed.Pop(true);
    m_World.Frame();
    disposed.Dispose();
    // An instance may come back after its pool was disposed. It must not be stored, so the next
    // `Pop` answers null.
    disposed.Push(last.Value());
    m_World.Frame();
    EXPECT_EQ(disposed.Pop(true).Value(), nullptr);
}

TEST_F(InstancePoolTest, AHeldObjectIsCopiedToTheTopOfTheScene) {
    SceneObject& original = Engine::CreateObject("Crate");
    int ended = 0;
    PrefabPool pool(original, [&] { ended++; });
    SceneObject* const crate = pool.Pop();
    EXPECT_EQ(crate->Parent(), nullptr);
    crate->GetTransform().SetPosition({1, 2, 3});
    // Pushing puts the crate below the pool's own object but keeps its place in the world and
    // leaves it active. The second push has no effect, as the two calls of `Pop` show by returning
    // different objects.
    pool.Push(crate);
    pool.Push(crate);
    EXPECT_EQ(crate->Parent()->Name, "PrefabPool_Crate");
    EXPECT_EQ(crate->GetTransform().Position(), (Vector3{1, 2, 3}));
    EXPECT_TRUE(crate->Active());
    EXPECT_EQ(pool.Pop(), crate);
    EXPECT_NE(pool.Pop(), crate);
    pool.Dispose();
    EXPECT_EQ(pool.Pop(), nullptr);
    // The callback runs once, when the pool is disposed.
    EXPECT_EQ(ended, 1);
}

TEST_F(InstancePoolTest, ComponentsAndCopiesOfAssetsAreUsedAgain) {
    ComponentPool<Spark> sparks("Sparks");
    Spark& spark = sparks.Get();
    EXPECT_EQ(spark.Object().Name, "PoolItem->Spark");
    sparks.Release(&spark);
    EXPECT_EQ(&sparks.Get(), &spark);

    Engine::TextAsset words;
    words.Bytes = "words";
    AssetPool<Engine::TextAsset> texts(&words);
    Engine::TextAsset* const copy = texts.Get();
    // The pool gives out copies and never the original, so users can change what they get.
    EXPECT_NE(copy, &words);
    EXPECT_EQ(copy->Bytes, "words");
    texts.Release(copy);
    // Released twice but stored once: the first `Get` below returns this copy, the second a new
    // one.
    texts.Release(copy);
    EXPECT_EQ(texts.Get(), copy);
    EXPECT_NE(texts.Get(), copy);
    EXPECT_EQ(AssetPool<Engine::TextAsset>(nullptr).Get(), nullptr);
}

}  // namespace
}  // namespace Ashvane
