/*
 * Checks the life of scene objects: which callbacks they get, and in which order, when trees enter
 * a scene, are switched, copied, destroyed or left behind by a scene change. Diary components
 * write their callbacks into one shared text, and Told hands it over and empties it, so a check
 * sees what happened since the last one. Trees are built asleep and wake when they join a scene;
 * Frame then plays one frame. Further tests cover routines, threads and the places of transforms.
 */
#include <gtest/gtest.h>

#include <string>
#include <thread>

#include "engine/data/Kinds.h"
#include "engine/loop/MainThread.h"
#include "engine/scene/DescribeScene.h"
#include "engine/scene/Destruction.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Passes.h"
#include "engine/scene/References.h"
#include "engine/scene/StartRoutine.h"
#include "support/Reports.h"

namespace Ashvane::Engine {

// Notes all callbacks that it gets.
class Diary : public Component {
public:
    // One text for all diaries, so the entries of different objects stand in the order in which
    // they came.
    static inline std::string Book;
    Ref<Diary> Friend;
    int Number = 0;

    void Note(std::string_view what) { Book += fmt::format("{}.{} ", Object().Name, what); }

protected:
    void OnWake() override { Note("wake"); }
    void OnEnable() override { Note("enable"); }
    void OnStart() override { Note("start"); }
    void OnFrame() override { Note("frame"); }
    void OnDisable() override { Note("disable"); }
    void OnDestroy() override { Note("destroy"); }
};

class Brings : public Component {
public:
    using Requires = Types<Diary>;
};

// Overrides must not be able to call the empty callback: the component would then get no further calls.
class Habit : public Component {
public:
    // Stands inside a derived class to have the same access as a real override. The template makes
    // a forbidden call give false here instead of an error in the build.
    template <class T> static constexpr bool CallsTheEmptyOne = requires(T& self) { self.Component::OnFrame(); };
};
static_assert(!Habit::CallsTheEmptyOne<Habit>);

}  // namespace Ashvane::Engine

// Names the two fields that the copy test expects to find in a clone.
DESCRIBE(Ashvane::Engine::Diary, (), Friend, Number);

namespace Ashvane::Engine {
namespace {

class LifeTest : public testing::Test {
protected:
    LifeTest() {
        // The text is static and outlives a test, so entries from the previous one have to go.
        Diary::Book.clear();
        Kinds<Component>::Add<Transform>("Transform");
        Kinds<Component>::Add<Diary>("Diary");
        Kinds<Component>::Add<Brings>("Brings");
    }
    // Runs before the fixture's members are destroyed, so the objects end while m_State still
    // exists.
    void TearDown() override { PerWorld<Scenes>().EndAll(); }

    // Starts come before frame callbacks, so a new component gets both in its first frame. Marked
    // objects go last and still get their frame callback.
    void Frame() {
        PerWorld<Passes>().RunStarts();
        PerWorld<Passes>().RunFrame();
        PerWorld<Destruction>().RunMarked();
    }
    std::string Told() { return std::exchange(Diary::Book, ""); }
    // The object belongs to no scene yet, so adding the component calls nothing.
    static std::unique_ptr<SceneObject> Sleeping(std::string name) {
        auto object = std::make_unique<SceneObject>(std::move(name));
        object->Add<Diary>();
        return object;
    }

    WorldState m_State;
};

TEST_F(LifeTest, ATreeWakesWhollyBeforeItIsEnabledAndLeavesInReverse) {
    auto parent = Sleeping("P");
    parent->AddChild(Sleeping("A"));
    parent->AddChild(Sleeping("B"));
    SceneObject& object = AddToScene(std::move(parent));
    // No one is enabled before the whole tree is awake, so OnEnable can rely on children that have
    // had their OnWake.
    EXPECT_EQ(Told(), "P.wake A.wake B.wake P.enable A.enable B.enable ");
    Frame();
    EXPECT_EQ(Told(), "P.start A.start B.start P.frame A.frame B.frame ");
    object.SetActive(false);
    EXPECT_EQ(Told(), "B.disable A.disable P.disable ");
    Frame();
    object.SetActive(true);
    // Waking and starting happen once; the second activation only enables, and the frame in
    // between left no entry.
    EXPECT_EQ(Told(), "P.enable A.enable B.enable ");
}

TEST_F(LifeTest, InactiveObjectsWakeAtTheirFirstActivation) {
    auto tree = Sleeping("P");
    tree->SetActive(false);
    // The object and the component are switched off separately, and each has to be switched on by
    // itself.
    tree->Get<Diary>()->SetEnabled(false);
    SceneObject& object = AddToScene(std::move(tree));
    EXPECT_EQ(Told(), "");
    object.SetActive(true);
    Frame();
    // Waking depends on the object alone. The disabled component gets neither enable nor start
    // until its own switch is on.
    EXPECT_EQ(Told(), "P.wake ");
    object.Get<Diary>()->SetEnabled(true);
    Frame();
    EXPECT_EQ(Told(), "P.enable P.start P.frame ");
}

TEST_F(LifeTest, DestroyWaitsForTheEndOfTheFrameAndEndsChildrenFirst) {
    SceneObject& parent = AddToScene(Sleeping("P"));
    SceneObject& child = AddToScene(Sleeping("C"), &parent.GetTransform());
    Frame();
    Told();
    const Ref<SceneObject> whole = &parent;
    const Ref<Diary> part = child.Get<Diary>();
    Destroy(parent);
    // The second call must change nothing: the entries below show each end once.
    Destroy(parent);
    EXPECT_TRUE(whole && part);
    EXPECT_TRUE(child.Doomed());
    Frame();
    // All are disabled before the first is destroyed, and children go before their parents both
    // times.
    EXPECT_EQ(Told(), "P.frame C.frame C.disable P.disable C.destroy P.destroy ");
    EXPECT_FALSE(whole || part);
    // Reaching through a Ref to a destroyed object throws instead of touching memory that is gone.
    EXPECT_THROW(whole->SetActive(true), MissingObject);
}

TEST_F(LifeTest, CopiesReferToTheirOwnTreeAndKeepTheAuthoredFlag) {
    auto tree = Sleeping("P");
    SceneObject& child = tree->AddChild(Sleeping("C"));
    // A reference within the tree: in the copy it has to lead to the copy's own child, not to the
    // original's.
    tree->Get<Diary>()->Friend = child.Get<Diary>();
    tree->Get<Diary>()->Number = 7;
    tree->Add<Brings>().SetEnabled(false);
    child.SetActive(false);
    SceneObject& first = AddToScene(std::move(tree));
    SceneObject& copy = Clone(first);
    const Diary& diary = *copy.Get<Diary>();
    EXPECT_EQ(diary.Number, 7);
    EXPECT_EQ(diary.Friend.Get(), copy.Child("C")->Get<Diary>());
    EXPECT_NE(diary.Friend.Get(), first.Child("C")->Get<Diary>());
    EXPECT_FALSE(copy.Child("C")->Active());
    EXPECT_FALSE(copy.Get<Brings>()->Enabled());
}

TEST_F(LifeTest, AComponentBringsItsCompanions) {
    SceneObject& object = CreateObject("O");
    object.Add<Brings>();
    EXPECT_NE(object.Get<Diary>(), nullptr);
    // This one finds the Diary that is already there, so no second one is added.
    object.Add<Brings>();
    EXPECT_EQ(object.All<Diary>().size(), 1u);
}

// Runs code of the test in the middle of a frame's callbacks.
class Meddler : public Component {
public:
    std::function<void()> Act = [] {};

protected:
    void OnFrame() override {
        // Act is replaced before it runs, so it runs once even if it throws.
        std::exchange(Act, [] {})();
    }
};

TEST_F(LifeTest, APassSkipsComponentsThatWereAddedOrRemovedDuringIt) {
    Meddler& meddler = CreateObject("M").Add<Meddler>();
    SceneObject& stopped = AddToScene(Sleeping("S"));
    SceneObject& gone = AddToScene(Sleeping("G"));
    // Gets the starts out of the way, so the next frame shows only what the meddling does.
    Frame();
    Told();
    meddler.Act = [&] {
        stopped.SetActive(false);
        DestroyNow(gone);
        AddToScene(Sleeping("N"));
    };
    Frame();
    // M was added first, so its callback runs before those of S and G, which then miss theirs. N
    // wakes at once but has to wait for the next frame to start.
    EXPECT_EQ(Told(), "S.disable G.disable G.destroy N.wake N.enable ");
    Frame();
    EXPECT_EQ(Told(), "N.start N.frame ");
}

TEST_F(LifeTest, AFailingCallbackDoesntStopTheOthers) {
    Meddler& meddler = CreateObject("M").Add<Meddler>();
    AddToScene(Sleeping("S"));
    meddler.Act = [] { throw Error("meddling"); };
    ExpectReport("meddling");
    Frame();
    // S comes after M in the pass and still gets its frame callback, although M has thrown.
    EXPECT_EQ(Told(), "S.wake S.enable S.start S.frame ");
}

TEST_F(LifeTest, RoutinesEndWithTheirObjectButNotWithADisabledComponent) {
    SceneObject& object = AddToScene(Sleeping("P"));
    Diary& host = *object.Get<Diary>();
    // Never ends by itself, so a routine that stops running was stopped by its object.
    const auto endless = []() -> Routine {
        for (;;) co_yield Wait::Frame();
    };
    RoutineHandle routine = StartRoutine(host, endless());
    host.SetEnabled(false);
    EXPECT_TRUE(routine.Running());
    object.SetActive(false);
    EXPECT_FALSE(routine.Running());
    // On an inactive object a routine doesn't even begin to run.
    EXPECT_FALSE(StartRoutine(host, endless()).Running());
}

TEST_F(LifeTest, ObjectsBelongToTheMainThread) {
    SceneObject& object = AddToScene(Sleeping("P"));
    std::thread([&] {
        EXPECT_THROW(object.SetActive(false), Error);
        EXPECT_THROW(Destroy(object), Error);
    }).join();
    // The refused calls must leave the object as it was, neither inactive nor marked.
    EXPECT_TRUE(object.Active() && !object.Doomed());
}

TEST_F(LifeTest, ASceneChangeSparesOnlyPersistentTrees) {
    SceneObject& kept = AddToScene(Sleeping("K"));
    SceneObject& below = AddToScene(Sleeping("B"), &kept.GetTransform());
    // Asking for the child keeps its whole tree, from the root K down.
    Persist(below);
    AddToScene(Sleeping("O"));
    Told();
    auto next = std::make_unique<Scene>("Next");
    next->Adopt(Sleeping("N"));
    PerWorld<Scenes>().Change(std::move(next));
    // The old scene ends before the new one wakes. K and B have no entries, since the change
    // doesn't disable or wake them again.
    EXPECT_EQ(Told(), "O.disable O.destroy N.wake N.enable ");
    EXPECT_EQ(FindRoot("K"), &kept);
    EXPECT_EQ(FindFirst<Diary>(), kept.Get<Diary>());
}

TEST_F(LifeTest, PlacesFollowTheirParents) {
    SceneObject& parent = CreateObject("P");
    SceneObject& child = CreateObject("C");
    parent.GetTransform().SetPose({1, 0, 0}, AngleAxis(90, {0, 1, 0}));
    parent.GetTransform().SetLocalScale({2, 2, 2});
    child.GetTransform().SetPosition({1, 0, -4});
    child.GetTransform().SetParent(&parent.GetTransform());
    EXPECT_EQ(child.GetTransform().Position(), (Vector3{1, 0, -4}));
    // The child keeps its place in the world, so the local one is worked out: {0, 0, -4} from the
    // parent, turned back by 90 degrees to {4, 0, 0}, and halved by the scale.
    EXPECT_EQ(child.GetTransform().LocalPosition(), (Vector3{2, 0, 0}));
    child.GetTransform().Watch();
    std::vector<Ref<Transform>> moved;
    // Takes away earlier moves, so the list below holds those after this point.
    Transform::TakeMoved(moved);
    const unsigned before = child.GetTransform().Changes();
    parent.GetTransform().SetPosition({0, 5, 0});
    EXPECT_EQ(child.GetTransform().Position(), (Vector3{0, 5, -4}));
    EXPECT_GT(child.GetTransform().Changes(), before);
    Transform::TakeMoved(moved);
    // The child is listed because it is watched and moved with its parent; the parent itself
    // isn't.
    EXPECT_EQ(moved.size(), 1u);
    // A parent below its own child would make a ring, in which no place could be worked out.
    EXPECT_THROW(parent.GetTransform().SetParent(&child.GetTransform()), Error);
    // With false the local values stay instead of the place in the world, so the local {2, 0, 0}
    // becomes the new place.
    child.GetTransform().SetParent(nullptr, false);
    EXPECT_EQ(child.GetTransform().Position(), (Vector3{2, 0, 0}));
}

}  // namespace
}  // namespace Ashvane::Engine
