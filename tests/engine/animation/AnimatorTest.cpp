/*
 * Drives an animator through state machines written as JSON and checks which state is current,
 * what is reported to listeners and what is written to the transforms. Make builds the figure,
 * Self plays states or sets parameters, and Now lets time pass, by default in frames of 0.02 s.
 * Notes collects the reports, and can answer one by changing the animator in the middle of a
 * transition. State times are fractions of the state's length, so 0.2 s of a state that lasts 0.4
 * s read as 0.5.
 */
#include "engine/animation/Animator.h"

#include "Figure.h"

using namespace Ashvane::Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Shared by the tests of plain state changes. "Dead" starts at its end and has no next state, so
// the figure stays there. "Strike" has two ways out: one needs a parameter and half of its 1 s,
// the other just the trigger.
constexpr const char* Body = R"({
    "parameters": { "AnyInput": false, "Go": "trigger" }, "behaviours": ["Telling"],
    "layers": [ { "entry": "Stand", "states": {
        "Stand": { "loop": true, "length": 0.5 },
        "Hurt": { "length": 0.2, "next": "Stand" },
        "Death": { "length": 0.4, "next": "Dead" },
        "Dead": { "length": 0.4, "start": 1 },
        "Strike": { "length": 1, "next": "Stand",
                    "leave": [ { "to": "Stand", "after": 0.5, "when": { "AnyInput": true } },
                               { "to": "Hurt", "when": { "Go": true } } ] } } } ] })";

TEST_F(FigureTest, APlayedStateIsCurrentAtOnceAndOnlyItsEndIsReported) {
    Make(Body);
    Self->Play(NameHash("Hurt"));
    EXPECT_TRUE(In("Hurt"));
    EXPECT_FLOAT_EQ(Self->State().Length, 0.2f);
    EXPECT_EQ(Time(), 0);
    Now.Frames(9);
    // Nine frames are 0.18 s. Playing "Hurt" has itself produced no report.
    EXPECT_THAT(Notes->Heard, IsEmpty());
    Now.Frame();  // 0.2 s are over
    // The change is complete before either report goes out, so the exit already names "Stand" as
    // current.
    EXPECT_THAT(Notes->Heard, ElementsAre("exit Hurt, now Stand", "enter Stand, now Stand"));
}

TEST_F(FigureTest, AStateThatIsReplacedDuringTheExitBeforeItIsntReported) {
    Make(Body);
    // The listener plays "Death" while "Stand" is being entered, so "Stand" is never announced.
    Notes->Answer = [&](const std::string& report) {
        if (report.starts_with("exit Hurt")) Self->Play(NameHash("Death"));
    };
    Self->Play(NameHash("Hurt"));
    Now.Run(0.3f);
    EXPECT_TRUE(In("Death"));
    EXPECT_THAT(Notes->Heard, ElementsAre("exit Hurt, now Stand"));

    Notes->Heard.clear();
    // Now the listener switches the figure off during the exit, which must drop the report of
    // entering "Dead" too.
    Notes->Answer = [&](const std::string&) { Figure->SetActive(false); };
    Now.Run(0.5f);
    EXPECT_THAT(Notes->Heard, ElementsAre("exit Death, now Dead"));
}

TEST_F(FigureTest, PlayingAgainGoesOnUnlessTheStateIsOver) {
    Make(Body);
    Self->Play(NameHash("Death"));
    Now.Run(0.2f);
    // Without a start time the running state isn't restarted: it stays at 0.2 s of 0.4 s.
    Self->Play(NameHash("Death"));
    EXPECT_NEAR(Time(), 0.5f, 1e-4f);
    // An explicit start time does move a running state.
    Self->Play(NameHash("Death"), 0, 0.25f);
    EXPECT_NEAR(Time(), 0.25f, 1e-4f);
    // An unknown state and a layer that the machine doesn't have are both ignored.
    Self->Play(NameHash("Nonsense"));
    Self->Play(NameHash("Hurt"), 3);
    EXPECT_TRUE(In("Death"));
    Now.Run(1);
    EXPECT_TRUE(In("Dead"));  // the death leads to this state, which has no next one
    EXPECT_GE(Time(), 1.0f);
    Self->Play(NameHash("Stand"));
    Now.Run(0.8f);
    // 0.8 s of a 0.5 s loop give 1.6. A loop isn't over at 1, so playing it again doesn't set it
    // back.
    Self->Play(NameHash("Stand"));
    EXPECT_NEAR(Time(), 1.6f, 1e-4f);  // the time of a loop goes on beyond 1
}

TEST_F(FigureTest, LeavesWhenTimeAndParametersAgree) {
    Make(Body);
    Self->SetBool(NameHash("AnyInput"), true);
    Self->Play(NameHash("Strike"));
    // One frame short of the 0.5 s that "Strike" asks for; the parameter alone isn't enough.
    Now.Run(0.48f);
    EXPECT_TRUE(In("Strike"));
    Now.Frame();
    EXPECT_TRUE(In("Stand"));

    Self->SetBool(NameHash("AnyInput"), false);
    // Set before "Strike" is played: the trigger waits until a transition that asks for it uses
    // it.
    Self->SetTrigger(NameHash("Go"));
    Self->Play(NameHash("Strike"));
    Now.Frame();
    EXPECT_TRUE(In("Hurt"));
    Self->Play(NameHash("Strike"));
    Now.Frame();
    EXPECT_TRUE(In("Strike"));  // the trigger has been used up
}

TEST_F(FigureTest, DeactivationPutsTheEntryStateBackInSilence) {
    Make(Body);
    Self->Play(NameHash("Death"));
    Now.Run(0.1f);
    Figure->SetActive(false);
    EXPECT_TRUE(In("Stand"));
    EXPECT_EQ(Time(), 0);
    // A state played while the figure is off is kept, but its time stands still. The 1 s below
    // doesn't count, and the 0.1 s after activation is half of 0.2 s.
    Self->Play(NameHash("Hurt"));
    Now.Run(1);
    Figure->SetActive(true);
    Now.Run(0.1f);
    EXPECT_TRUE(In("Hurt"));
    EXPECT_NEAR(Time(), 0.5f, 1e-4f);
    EXPECT_THAT(Notes->Heard, IsEmpty());
}

TEST_F(FigureTest, SpeedStretchesTime) {
    Make(Body);
    Self->SetSpeed(0.5f);
    Self->Play(NameHash("Death"));
    Now.Run(0.4f);
    // 0.4 s at half speed are 0.2 s of a state that lasts 0.4 s. The reported length isn't
    // stretched.
    EXPECT_NEAR(Time(), 0.5f, 1e-4f);
    EXPECT_FLOAT_EQ(Self->State().Length, 0.4f);
    Self->SetSpeed(0);
    Now.Run(1);
    EXPECT_NEAR(Time(), 0.5f, 1e-4f);
}

TEST_F(FigureTest, RootMotionAndClipEventsDontDependOnTheFrameRate) {
    // 2.1 s is a whole number of frames for each of these lengths, from 210 frames down to 7. The
    // longest frame can pass two events at once.
    for (const float frame : {0.01f, 0.02f, 0.07f, 0.3f}) {
        SCOPED_TRACE(frame);
        Make(R"({ "layers": [ { "entry": "Stand", "states": {
            "Stand": { "length": 9, "events": [[0, "Still"]] },
            "Lunge": { "length": 0.3, "next": "Walk", "move": [[0, 0], [0.3, 2]], "events": [[0, "First"], [0.3, "Last"]] },
            "Walk": { "loop": true, "length": 0.4, "move": [[0, 0, 1, 1], [0.4, 0.4, 1, 1]], "events": [[0.1, "Left"], [0.3, "Right"]] } } } ] })");
        // Drops what the entry state may have reported while the figure was made.
        Notes->Heard.clear();
        Figure->GetTransform().SetForward({1, 0, 0});
        Self->Play(NameHash("Lunge"));
        Now.Run(2.1f, frame);
        // "Lunge" moves by 2 in 0.3 s, and the remaining 1.8 s of "Walk" add 0.4 per 0.4 s. The
        // figure faces along x, so its forward motion appears there. 1.8 s are four and a half
        // loops, hence five "Left" and four "Right".
        EXPECT_NEAR(Notes->Moved.x, 2 + 1.8f, 1e-3f);
        EXPECT_NEAR(Notes->Moved.z, 0, 1e-3f);
        EXPECT_THAT(Notes->Heard, ElementsAre("First", "Last", "Left", "Right", "Left", "Right", "Left", "Right",
                                              "Left", "Right", "Left"));
        // Root motion is only reported: the animator doesn't move the object.
        EXPECT_EQ(Figure->GetTransform().Position(), Vector3());
        // Each pass makes a new figure, so the old one has to go first.
        DestroyNow(*Figure);
    }
}

TEST_F(FigureTest, TracksWriteTheirOneNumberAndGiveItBack) {
    // A key is a time and a value, optionally followed by the slopes before and after it. The
    // slopes here equal the rise over 1 s, which makes the curves straight lines.
    Make(R"({ "layers": [ { "entry": "Rest", "states": {
        "Rest": {},
        "Rise": { "length": 1, "tracks": [ { "path": "Tip", "property": "localPosition.y", "keys": [[0, 0, 0, 10], [1, 10, 10, 0]] },
                                           { "path": "Tip", "property": "localRotation.z", "keys": [[0, 0, 0, 800], [1, 800, 800, 0]] } ] },
        "Turn": { "length": 1, "tracks": [ { "path": "Tip", "property": "localRotation.z", "keys": [[0, 90]] } ] } } },
        { "entry": "Rest", "weight": 0, "states": {
        "Rest": {}, "Grow": { "tracks": [ { "path": "Tip", "property": "localScale.x", "keys": [[0, 3]] } ] } } } ] })");
    Self->Play(NameHash("Rise"));
    Tip->SetLocalPosition({1, 50, 3});
    Now.Run(0.5f);
    EXPECT_EQ(Tip->LocalPosition(), (Vector3{1, 5, 3}));  // the clip sets only y
    // Half of 800 degrees is 400, and a quaternion holds the sine of half the angle, so 200
    // degrees. An angle reduced to 40 would give the opposite sign.
    EXPECT_NEAR(Tip->LocalRotation().z, std::sin(200 * DegreesToRadians), 1e-3f);
    Self->Play(NameHash("Turn"));
    Now.Frame();
    // "Turn" has no track for the position, so y returns to 2, while x and z keep what the test
    // set.
    EXPECT_EQ(Tip->LocalPosition(), (Vector3{1, 2, 3}));  // as authored

    Self->Play(NameHash("Grow"), 1);
    Now.Frame();
    EXPECT_EQ(Tip->LocalScale().x, 1);
    Self->SetLayerWeight(1, 0.5f);
    Now.Frame();
    // Half way from the authored 1 to the 3 of the clip.
    EXPECT_FLOAT_EQ(Tip->LocalScale().x, 2);
    Figure->SetActive(false);
    // Switching the figure off gives the tracked values back at once, without a frame.
    EXPECT_EQ(Tip->LocalScale().x, 1);
    EXPECT_EQ(Tip->LocalRotation(), Quaternion());
}

// An arm on a body that doesn't move. "Idle" raises the arm by 2 in 2 s, "Run" moves it by 2 to the side in 1 s.
void Fill(Model& model) {
    model.Address = "models/Arm.glb";
    model.Nodes = {{.Name = "body"}, {.Name = "arm", .Parent = 0, .Rest = {.Position = {0, 1, 0}}}};
    for (const auto& [name, seconds, to] : {std::tuple("Idle", 2.0f, Vector3{0, 3, 0}), {"Run", 1.0f, {2, 1, 0}}}) {
        ModelClip clip{.Name = name, .Length = seconds, .Times = {0, seconds}, .Rows = {{0, 2}}};
        clip.Positions = {{1, 0, 0}};
        // Both clips start in the arm's rest position, so a blend of them differs from it only by
        // their motion.
        clip.Vectors = {{0, 1, 0}, to};
        model.Clips.push_back(clip);
    }
}

TEST_F(FigureTest, JointsFollowTheClipsThatAParameterBlends) {
    Model model;
    Fill(model);
    Make(R"({ "parameters": { "Speed": 0 }, "layers": [
        { "entry": "Walk", "states": {
            "Walk": { "loop": true, "blend": { "by": "Speed", "clips": [ [0, "models/Arm.glb#Idle", [[0.2, "Breath"]]],
                                                                         [2, "models/Arm.glb#Run", [[0.1, "Step"]]] ] } },
            "Rest": { "fade": 0.2 } } },
        { "entry": "Empty", "weight": 0, "states": {
            "Empty": {}, "Point": { "clip": "models/Arm.glb#Run", "start": 1, "fade": 0.2 } } } ] })",
         &model);
    const Transform& arm = Figure->Find("arm")->GetTransform();
    Now.Run(0.98f);  // 1 s with the frame that created the figure
    EXPECT_EQ(arm.Position(), (Vector3{0, 2, 0}));
    EXPECT_THAT(Notes->Heard, ElementsAre("Breath"));

    Self->SetFloat(NameHash("Speed"), 1);
    // 1 lies half way between the clips at 0 and 2, so the length is the mean of 2 s and 1 s.
    EXPECT_FLOAT_EQ(Self->State().Length, 1.5f);
    // A frame without time applies the new parameter and leaves the clips where they are.
    Now.Frame(0);
    EXPECT_EQ(arm.Position(), (Vector3{0.5f, 1.5f, 0}));  // both clips are synchronous, half way through
    // Beyond the last clip, "Run" plays alone. From its middle, 0.7 s lead past its end to 0.2 s
    // and so over "Step" once. "Breath" lies at the same tenth of "Idle", which has no weight now
    // and stays silent.
    Self->SetFloat(NameHash("Speed"), 9);
    Now.Run(0.7f);
    EXPECT_THAT(Notes->Heard, ElementsAre("Breath", "Step"));

    // The upper layer covers the base layer completely once its fade is over, whatever the base
    // layer does below it.
    Self->SetLayerWeight(1, 1);
    Self->Play(NameHash("Point"), 1);
    Self->Play(NameHash("Rest"));
    Now.Run(0.1f);
    EXPECT_GT(arm.Position().x, 0.5f);  // the transition is going on
    Now.Run(0.12f);
    EXPECT_EQ(arm.Position(), (Vector3{2, 1, 0}));
    Self->SetLayerWeight(1, 0);
    Now.Run(0.12f);
    EXPECT_EQ(arm.Position(), (Vector3{0, 1, 0}));  // the base layer is in its rest pose
}

TEST_F(FigureTest, ALayerMayAddItsClipsToTheOthers) {
    Model model;
    Fill(model);
    Make(R"({ "parameters": { "Struck": "trigger" }, "layers": [
        { "entry": "Idle", "states": { "Idle": { "clip": "models/Arm.glb#Idle" } } },
        { "adds": true, "entry": "Still", "states": {
            "Still": { "leave": [{ "to": "Flinch", "when": { "Struck": true } }] },
            "Flinch": { "clip": "models/Arm.glb#Run", "next": "Still" } } } ] })",
         &model);
    const Transform& arm = Figure->Find("arm")->GetTransform();
    Now.Run(0.98f);
    EXPECT_EQ(arm.Position(), (Vector3{0, 2, 0}));
    Self->SetTrigger(NameHash("Struck"));
    // Takes the transition without using up time, so "Flinch" starts exactly at 1 s of "Idle".
    Now.Frame(0);
    Now.Run(0.5f);
    // "Idle" has reached y = 2.5 after 1.5 s. "Flinch" is half way and adds its distance from the
    // rest pose, 1 along x, rather than its whole position.
    EXPECT_EQ(arm.Position(), (Vector3{1, 2.5f, 0}));  // "Idle" goes on
    Now.Run(0.6f);
    // "Flinch" is over and "Still" has no clip to add, while "Idle" holds its last position.
    EXPECT_EQ(arm.Position(), (Vector3{0, 3, 0}));
}

TEST(StateMachine, ReportsMistakesInItsFile) {
    World world;
    struct Case {
        const char *Layer, *Mistake;
    };
    // The expected text is a part of the message. "looop" and "size" don't contain what is
    // expected for them, so the message must name a valid word. The last case is a loop so short
    // that a frame of 0.02 s would hold 20 million rounds, each with an event.
    for (const auto& [layer, mistake] : {
             Case{R"({ "entry": "Gone", "states": { "Here": {} } })", "no state \"Gone\""},
             {R"({ "states": { "Here": {} } })", "/layers/0: \"entry\" is missing"},
             {R"({ "entry": "A", "states": { "A": { "next": "B" } } })", "/layers/0/states/A/next"},
             {R"({ "entry": "A", "states": { "A": { "looop": true } } })", "loop"},
             {R"({ "entry": "A", "states": { "A": { "leave": [{ "to": "A", "when": { "Rain": true } }] } } })", "Rain"},
             {R"({ "entry": "A", "states": { "A": { "tracks": [{ "path": ".", "property": "size", "keys": [] }] } } })",
              "localScale"},
             {R"({ "entry": "A", "states": { "A": { "length": 1e-9, "loop": true, "events": [[0, "Step"]] } } })",
              "/layers/0/states/A/length: a state that loops"},
         }) {
        Faults faults;
        StateMachine machine;
        machine.Read(Json::Parse(R"({ "layers": [)" + std::string(layer) + "] }", "Door.json", faults), faults);
        // One mistake must give exactly one fault, without others that follow from it.
        ASSERT_EQ(faults.Texts.size(), 1u) << layer << faults.Text();
        EXPECT_THAT(faults.Text(), testing::AllOf(testing::HasSubstr("Door.json"), testing::HasSubstr(mistake)));
    }
}

TEST_F(FigureTest, AMachineGoesOnWithoutAModelThatIsMissing) {
    Make(R"({ "parameters": { "Speed": 0 }, "layers": [ { "entry": "Stand", "states": {
        "Stand": { "loop": true, "blend": { "by": "Speed", "clips": [[0, "Gone.glb#Idle"], [1, "Gone.glb#Run"]] } },
        "Hurt": { "clip": "Gone.glb#Hurt", "next": "Stand" } } } ] })");
    Self->Play(NameHash("Hurt"));
    // The missing clip gives "Hurt" no motion, yet the state still has to end and lead on to
    // "Stand".
    Now.Run(0.1f);
    EXPECT_TRUE(In("Stand"));
}

}  // namespace
