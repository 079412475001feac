/*
 * Runs behaviour trees written as JSON and compares, frame by frame, what their tasks did.
 * TreeTest reads a tree into a TreeAsset, hands it to the TreeOwner of a monster and starts it.
 * The tasks Act and Holds write their steps to the Body on the same object, and Frames collects
 * them. Tests step in through Answers, which runs code in the middle of a step, and through
 * Enders, which ends a task from outside of its own methods.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include <functional>
#include <map>

#include "engine/app/World.h"
#include "engine/behaviour/ActionTask.h"
#include "engine/behaviour/BoundForm.h"
#include "engine/behaviour/ConditionTask.h"
#include "engine/behaviour/TreeAsset.h"
#include "engine/data/Kinds.h"
#include "engine/scene/Objects.h"

using namespace Ashvane::Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// The agent of the tasks in these tests. It notes their steps, and can run code within them.
class Body : public Component {
public:
    std::vector<std::string> Notes;
    std::map<std::string, std::function<void()>> Answers;
    std::map<std::string, std::function<void()>> Enders;  // calls that a late routine or listener of a task would make

    void Note(const std::string& text) {
        // Stored before the callback runs, so the note is there even if the callback stops the
        // tree.
        Notes.push_back(text);
        if (const auto answer = Answers.find(text); answer != Answers.end()) answer->second();
    }
    // Empties the list, so the next call returns just what came after this one.
    std::vector<std::string> Take() { return std::exchange(Notes, {}); }
};

// Ends after `Updates` updates; -1: never by itself.
class Act : public ActionTask<Body> {
public:
    // Wrong is what Init returns. Empty means that the task can work; other text is reported, and
    // the task is left out.
    std::string Name, Wrong;
    int Updates = 0;
    bool Fails = false;

protected:
    std::string Init() override { return Wrong; }
    void Execute() override {
        // Set anew at each start, because a task may run again within the same tree.
        m_Left = Updates;
        // Replaces the entry of an earlier task with the same name. It holds a plain pointer to
        // the task, so call it only while the tree that owns the task exists.
        Self()->Enders[Name] = [this] { End(true); };
        Self()->Note(Name);
        if (m_Left == 0) End(!Fails);
    }
    void Update() override {
        Self()->Note(Name + "+");
        // With 2 updates the notes are "b", "b+", "b+ b.", since the task ends within its last
        // update. A start at -1 moves away from 0 and so doesn't end.
        if (--m_Left == 0) End(!Fails);
    }
    void Stop() override { Self()->Note(Name + "."); }
    void Pause() override { Self()->Note(Name + " pauses"); }
    void Resume() override { Self()->Note(Name + " resumes"); }

private:
    int m_Left = 0;
};

// A condition that notes when it begins and ceases to listen. Value comes from the tree, either as
// a constant or as a variable such as "$Near", and is read at each check.
class Holds : public ConditionTask<Body> {
public:
    Bound<bool> Value;

protected:
    void Enable() override { Self()->Note("listen"); }
    void Disable() override { Self()->Note("ignore"); }
    bool Check() override { return Value.Get(); }
};

}  // namespace

// The trees below set these fields by the same names, so a new field has to be listed here too.
DESCRIBE(Act, (), Name, Wrong, Updates, Fails);
DESCRIBE(Holds, (), Value);

namespace {

class TreeTest : public testing::Test {
protected:
    TreeTest() {
        // The names are what "kind" and the variable types in the trees refer to, so they are
        // registered before a tree is read.
        Kinds<Component>::Add<Body>("Body");
        Kinds<TreeNode>::Add<Act>("Act");
        Kinds<TreeNode>::Add<Holds>("Holds");
        Now.Frame();
    }
    // Reads the tree and starts it from the beginning. It can be called repeatedly, also while an
    // earlier tree is running, and then replaces that one.
    void Run(const std::string& tree) {
        Faults faults;
        Thoughts = std::make_unique<TreeAsset>();
        // Reports name the asset by this address, which a test below looks for.
        Thoughts->Address = "Tree_Test";
        Thoughts->Read(Json::Parse(tree, "tree", faults), faults);
        // Ends Run but not the calling test, whose own expectations then fail as well.
        ASSERT_EQ(faults.Text(), "");
        Mind.SetTree(Thoughts.get());
        Mind.Start();
    }
    // The notes of the next frames, one text for each frame.
    std::vector<std::string> Frames(int count) {
        std::vector<std::string> frames;
        for (int i = 0; i < count; i++) {
            Now.Frame();
            // Notes made between frames, such as by SendEvent, appear at the front of the next
            // frame's text.
            frames.push_back(fmt::format("{}", fmt::join(Self.Take(), " ")));
        }
        return frames;
    }

    // Declared first, because the objects below are created in it and it has to outlive them.
    World Now;
    std::unique_ptr<TreeAsset> Thoughts;
    SceneObject& Monster = CreateObject("Monster");
    Body& Self = Monster.Add<Body>();
    TreeOwner& Mind = Monster.Add<TreeOwner>();
};

TEST_F(TreeTest, TasksBeginUpdateAndStopInTheirTicks) {
    Run(R"({ "root": { "kind": "Sequence", "nodes": [
        { "kind": "Act", "Name": "a" }, { "kind": "Act", "Name": "b", "Updates": 2 }, { "kind": "Act", "Name": "c" } ] } })");
    // A task that ends at once lets the next one begin in the same frame, so "a" and "b" share the
    // first and "b" and "c" the third.
    EXPECT_THAT(Frames(4), ElementsAre("a a. b", "b+", "b+ b. c c.", ""));
    EXPECT_FALSE(Mind.Running());
    Mind.Repeat = true;
    Mind.Start();
    // The repeat waits for the next frame; "a" doesn't follow "c" within the third.
    EXPECT_THAT(Frames(4), ElementsAre("a a. b", "b+", "b+ b. c c.", "a a. b"));
    Mind.SetEnabled(false);
    Now.Frames(3);
    Mind.SetEnabled(true);
    // The three frames while disabled bring no updates, and the task goes on afterwards instead of
    // starting again.
    EXPECT_THAT(Self.Take(), ElementsAre("b pauses", "b resumes"));
    Mind.Stop(true);
    EXPECT_THAT(Self.Take(), ElementsAre("b."));
}

// "@y" succeeds at once, "@n" fails at once, "@s" takes several frames.
std::string WithActs(std::string tree) {
    for (const auto& [mark, act] :
         std::map<std::string, std::string>{{"@y", R"({ "kind": "Act", "Name": "y" })"},
                                            {"@n", R"({ "kind": "Act", "Name": "n", "Fails": true })"},
                                            {"@s", R"({ "kind": "Act", "Name": "s", "Updates": 9 })"}}) {
        // Searches from the start after each replacement. This comes to an end because the
        // inserted texts contain no marks.
        for (std::size_t at = tree.find(mark); at != std::string::npos; at = tree.find(mark)) tree.replace(at, 2, act);
    }
    return tree;
}

// Puts each node in front of a task called "end" in a sequence, so "end end." appears just when
// the node has succeeded. Repeat runs its node once per frame and doesn't mind failures. Parallel
// waits for all its nodes, but a failure stops the others. Compare takes true as 1.
TEST_F(TreeTest, NodesChooseRepeatAndCombine) {
    struct Case {
        const char *Node, *Frame1, *Frame2;
    };
    for (const auto& [node, first, second] : {
             Case{R"("kind": "Selector", "nodes": [@n, @y, @s])", "n n. y y. end end.", ""},
             {R"("kind": "Sequence", "nodes": [@y, @n, @s])", "y y. n n.", ""},
             {R"("kind": "Invert", "node": @n)", "n n. end end.", ""},
             {R"("kind": "Succeed", "node": @n)", "n n. end end.", ""},
             {R"("kind": "Repeat", "times": 2, "node": @n)", "n n.", "n n. end end."},
             {R"("kind": "Repeat", "times": 0, "node": @n)", "end end.", ""},
             {R"("kind": "Parallel", "nodes": [@y, @s])", "y y. s", "s+"},
             {R"("kind": "Parallel", "nodes": [@s, @n])", "s n n. s.", ""},
             {R"("kind": "Random", "weights": [1, 3], "nodes": [@s, @y])", "y y. end end.", ""},
             {R"("kind": "Wait", "seconds": 0.02)", "", "end end."},
             {R"("kind": "Compare", "left": 2, "is": ">", "right": true)", "end end.", ""},
             {R"("kind": "Compare", "left": 2, "is": "<=", "right": 1)", "", ""},
         }) {
        // With the weights 1 and 3, a draw of 0.25 falls on 0.25 * 4 = 1, where the share of the
        // first node ends, so the second is chosen.
        Now.Draws({0.25});
        // Doubled braces are how fmt writes single ones. The braces inside the node are left
        // alone, as it is an argument, and the marks are replaced afterwards.
        Run(WithActs(fmt::format(
            R"({{ "root": {{ "kind": "Sequence", "nodes": [{{ {} }}, {{ "kind": "Act", "Name": "end" }}] }} }})",
            node)));
        EXPECT_THAT(Frames(2), ElementsAre(first, second)) << node;
        // Some cases leave a task running. Its closing note is thrown away so that it doesn't show
        // up in the next case.
        Mind.Stop(true);
        Self.Take();
    }
}

TEST_F(TreeTest, AnEventHandlerReplacesTheRootWhichRestartsAfterIt) {
    Run(R"({ "events": { "Hit": { "kind": "Sequence", "nodes": [ { "kind": "Act", "Name": "ouch" }, { "kind": "WaitEvent", "event": "HitEnd" } ] },
                         "Dead": { "kind": "Act", "Name": "dead", "Updates": -1 } },
             "root": { "kind": "Sequence", "nodes": [ { "kind": "Once", "node": { "kind": "Act", "Name": "born", "Updates": 1 } },
                                                      { "kind": "Act", "Name": "walk", "Updates": -1 } ] } })");
    // No handler has this name, so the root goes on and "born" begins in the next frame.
    Mind.SendEvent("Unknown");
    Now.Frame();
    Mind.SendEvent("Hit");
    EXPECT_THAT(Self.Take(), ElementsAre("born", "born."));  // interrupted at once
    EXPECT_THAT(Frames(2), ElementsAre("ouch ouch.", ""));
    // Ends the wait and with it the handler. The root starts again one frame later, hence the
    // empty first text.
    Mind.SendEvent("HitEnd");
    EXPECT_THAT(Frames(3), ElementsAre("", "born", "born+ born. walk"));  // the first run was interrupted
    Mind.SendEvent("Hit");
    Now.Frames(2);
    Mind.SendEvent("Hit");  // starts the handler again
    // Nothing was collected since the second "Hit", so this text holds the end of "walk" and both
    // runs of the handler.
    EXPECT_THAT(Frames(1), ElementsAre("walk. ouch ouch. ouch ouch."));
    Mind.SendEvent("HitEnd");
    EXPECT_THAT(Frames(2), ElementsAre("", "walk"));  // "born" isn't repeated
    Mind.SendEvent("Dead");
    // Has no handler of its own, and the running one doesn't wait for it, so "dead" continues.
    Mind.SendEvent("HitEnd");
    EXPECT_THAT(Frames(2), ElementsAre("walk. dead", "dead+"));
    Mind.Stop(true);
    Self.Take();
    // A stopped owner ignores events, even those with a handler.
    Mind.SendEvent("Hit");
    EXPECT_THAT(Frames(1), ElementsAre(""));
}

TEST_F(TreeTest, ATreeMayBeStoppedReplacedOrDestroyedDuringItsTick) {
    const std::string tree = R"({ "events": { "Hit": { "kind": "Act", "Name": "ouch" } },
        "root": { "kind": "Parallel", "nodes": [ { "kind": "Act", "Name": "a", "Updates": -1 }, { "kind": "Sequence", "nodes": [
            { "kind": "Act", "Name": "b" }, { "kind": "Act", "Name": "c", "Updates": -1 } ] } ] } })";
    // Stops the tree from inside the start of "b". Act still calls End after its note returns,
    // which must then have no effect: "b." appears once and "c" doesn't begin.
    Self.Answers["b"] = [&] { Mind.Stop(false); };
    Run(tree);
    EXPECT_THAT(Frames(2), ElementsAre("a b a. b.", ""));
    // The handler replaces the root at once, but its first task waits for the next frame.
    Self.Answers["b"] = [&] { Mind.SendEvent("Hit"); };
    Run(tree);
    EXPECT_THAT(Frames(2), ElementsAre("a b a. b.", "ouch ouch."));
    Self.Answers["b"] = [&] {
        Self.Answers.clear();
        // Keeps the previous asset until the callback ends, then destroys it while the tick that
        // began in it is still under way.
        const auto old = std::move(Thoughts);
        Run(R"({ "root": { "kind": "Act", "Name": "new" } })");
    };
    Run(tree);
    EXPECT_THAT(Frames(2), ElementsAre("a b a. b.", "new new."));
    // Takes Body and TreeOwner along, so Self and Mind can't be used from here on. This case
    // therefore comes last and compares no notes.
    Self.Answers["b"] = [&] { DestroyNow(Monster); };
    Run(tree);
    Now.Frames(2);  // the object is destroyed, and the tree doesn't touch it
}

TEST_F(TreeTest, ALateEndIsHarmlessAndOneBetweenTicksCounts) {
    Run(R"({ "root": { "kind": "Sequence", "nodes": [ { "kind": "Act", "Name": "a", "Updates": -1 },
                                                      { "kind": "Act", "Name": "b", "Updates": -1 } ] } })");
    EXPECT_THAT(Frames(1), ElementsAre("a"));
    // The first call ends "a" between two ticks, and the sequence moves on in the next frame. The
    // second finds the task already ended and must not end "b" instead.
    Self.Enders["a"]();
    Self.Enders["a"]();
    EXPECT_THAT(Frames(2), ElementsAre("a. b", "b+"));
    Mind.Stop(true);
    // The tree is stopped already, so no second "b." may follow.
    Self.Enders["b"]();
    EXPECT_THAT(Self.Take(), ElementsAre("b."));
}

TEST_F(TreeTest, ConditionsListenWhileTheyGuard) {
    Run(R"({ "variables": { "Near": "bool" }, "root": { "kind": "Sequence", "nodes": [
        { "kind": "Succeed", "node": { "kind": "Holds", "Value": true } },
        { "kind": "Set", "variable": "$Near", "value": true },
        { "kind": "While", "condition": { "kind": "Holds", "Value": "$Near" }, "node": { "kind": "Act", "Name": "chase", "Updates": -1 } } ] } })");
    // The first condition is checked once and listens just for that. The one in While keeps
    // listening as long as its node runs. "Set" comes before it so that "$Near" is true by then.
    EXPECT_THAT(Frames(2), ElementsAre("listen ignore listen chase", "chase+"));
    Mind.Variables().Set("Near", false);
    // The condition stops listening before the task it guards is stopped, and the whole tree ends
    // with them.
    EXPECT_THAT(Frames(1), ElementsAre("ignore chase."));
    EXPECT_FALSE(Mind.Running());
}

TEST_F(TreeTest, EveryOwnerHasVariablesOfItsOwn) {
    Run(R"({ "variables": { "Self": "own Body", "Foe": "Body", "Count": "int", "Place": "position", "Cooling": "map" },
             "root": { "kind": "Sequence", "nodes": [ { "kind": "Set", "variable": "$Count", "value": 3 } ] } })");
    TreeOwner& other = CreateObject("Other").Add<TreeOwner>();
    // Shares the asset but isn't started, so its Count stays at 0 while the first owner's becomes
    // 3.
    other.SetTree(Thoughts.get());
    Now.Frame();
    Blackboard& mine = Mind.Variables();
    EXPECT_EQ(mine.Get<int>("Count"), 3);
    EXPECT_EQ(other.Variables().Get<int>("Count"), 0);
    // "own Body" is filled with the component on the owner's object. The other object has no Body
    // and gets null.
    EXPECT_EQ(mine.Get<Body*>("Self"), &Self);
    EXPECT_EQ(mine.Get<Ref<Component>>("Self").Get(), &Self);
    // A variable of another type reads as none, as do those below.
    EXPECT_EQ(mine.Get<Ref<TreeOwner>>("Self").Get(), nullptr);
    // There is no conversion between number types: the int 3 reads as 0 here.
    EXPECT_EQ(mine.Get<float>("Count"), 0);
    EXPECT_EQ(mine.Get<int>("Missing"), 0);
    EXPECT_EQ(other.Variables().Get<Body*>("Self"), nullptr);
    // Not declared in the tree. It is kept when the tree starts again, while SetTree below begins
    // with fresh variables.
    mine.Set("Summons", 2);
    Mind.Start();
    Now.Frame();
    EXPECT_EQ(mine.Get<int>("Summons"), 2);
    Mind.SetTree(Thoughts.get());
    EXPECT_EQ(Mind.Variables().Get<int>("Count"), 0);
}

TEST_F(TreeTest, TasksThatCantWorkAreReportedAndLeftOut) {
    Run(R"({ "root": { "kind": "Selector", "nodes": [ { "kind": "Act", "Name": "a", "Wrong": "no such row" }, { "kind": "Act", "Name": "b" } ] } })");
    // The selector goes on to "b" as if the first node weren't there. The report names the asset,
    // the place in the tree, where 0 is the first child, and the text from Init.
    EXPECT_THAT(Frames(1), ElementsAre("b b."));
    EXPECT_THAT(Now.Lines(), testing::Contains(testing::AllOf(HasSubstr("Tree_Test"), HasSubstr("root/0"),
                                                              HasSubstr("no such row"))));
    // Maps a faulty tree to a piece of text that its report must contain. These mistakes are found
    // while reading, so no owner or frame is needed.
    for (const auto& [tree, mistake] : std::map<std::string, std::string>{
             {R"({ "root": { "kind": "Holds", "Value": "$Near" } })", "Near"},
             {R"({ "variables": { "Near": "int" }, "root": { "kind": "Holds", "Value": "$Near" } })", "something else"},
             {R"({ "variables": { "Near": "boolean" }, "root": { "kind": "Wait" } })", "valid: bool, int"},
             {R"({ "root": { "kind": "Compare", "left": 1, "is": "=<", "right": 2 } })", "<="},
             {R"({ "root": { "kind": "Repeat", "time": 1 } })", "time"},
             {R"({ "root": { "kind": "Repeat" } })", "node"},
             {R"({ "variables": {} })", "root"},
         }) {
        // New for each tree, so the text of an earlier mistake can't satisfy the check.
        Faults faults;
        TreeAsset asset;
        asset.Read(Json::Parse(tree, "Tree.json", faults), faults);
        EXPECT_THAT(faults.Text(), HasSubstr(mistake)) << tree;
    }
}

}  // namespace
