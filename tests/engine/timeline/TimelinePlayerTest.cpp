/*
 * Runs small timelines, written as JSON, in a whole world and checks what their clips have done
 * after frames of a chosen length. Open stores the file, starts the world, makes the object and
 * waits for its player; a test then calls Play and moves time on with Frame, where a Frame(0) lets
 * clips begin without moving the playhead. Clips of the kind Note write down when they begin and
 * end, and Heard takes those lines out again, so what an expectation sees depends on the calls
 * before it. The other tests look at the objects, animators and cameras that the tracks move.
 */
#include "engine/timeline/TimelinePlayer.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include "engine/animation/Animator.h"
#include "engine/app/World.h"
#include "engine/assets/Assets.h"
#include "engine/base/Text.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/data/Kinds.h"
#include "engine/render/Camera.h"
#include "engine/scene/Objects.h"
#include "engine/timeline/DescribeTimeline.h"
#include "support/SmallContent.h"

namespace Ashvane::Engine {

// Notes when the playhead enters and leaves the clip, and can move the playhead then.
class Note : public TimelineClip {
public:
    // Answer may be empty. It gets the sign and the name without the time, such as "-A", while
    // Lines holds "-A 0.50".
    struct Book {
        std::vector<std::string> Lines;
        std::function<void(TimelinePlayer&, const std::string& line)> Answer;
    };
    void OnPlay(TimelinePlayer& player) override { Write(player, "+"); }
    void OnStop(TimelinePlayer& player) override { Write(player, "-"); }

private:
    void Write(TimelinePlayer& player, const char* what) const {
        // The line is stored before Answer is called: Answer may move the playhead and so cause
        // more lines, which have to come after this one.
        PerWorld<Book>().Lines.push_back(fmt::format("{}{} {:.2f}", what, DisplayName, player.Time()));
        if (PerWorld<Book>().Answer) PerWorld<Book>().Answer(player, what + DisplayName);
    }
};

}  // namespace Ashvane::Engine

DESCRIBE(Ashvane::Engine::Note, (Ashvane::Engine::TimelineClip));

namespace Ashvane::Engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Passed to each world as a setup, because the files name their clips by the kind "Note".
void AddNotes() { Kinds<TimelineClip>::Add<Note>("Note"); }

class TimelineTest : public testing::Test {
protected:
    // A ends at the moment B begins, and C lies within B from 0.61 to 0.63, so that a single frame
    // can leap over it.
    static constexpr const char* ThreeNotes = R"({"duration": 1, "outputs": [{"stream": "", "clips": [
        {"kind": "Note", "DisplayName": "A", "Start": 0, "Duration": 0.5},
        {"kind": "Note", "DisplayName": "B", "Start": 0.5, "Duration": 0.5},
        {"kind": "Note", "DisplayName": "C", "Start": 0.61, "Duration": 0.02}]}]})";

    // Needs a file that loads, since it returns a reference to the player. The test of a refused
    // file therefore goes through these steps itself. Other content that the file refers to has to
    // be added before this call, which starts the world.
    TimelinePlayer& Open(const std::string& file, Vector3 position = {}) {
        Content.Add("Film", "timeline", file);
        Now = std::make_unique<World>(Content.Path(), std::vector<World::Setup>{&AddNotes});
        const auto request = Assets::Instantiate("Film", {.Position = position});
        Now->Frames(2);
        Player = request.Result() != nullptr ? request.Result()->Get<TimelinePlayer>() : nullptr;
        // Ends goes up whenever the player stops: at the end of the timeline, by Stop or because
        // its object is switched off. Pausing doesn't count.
        if (Player) Player->Stopped.Add(BindClosure(*Player, [this](TimelinePlayer&) { Ends++; }));
        return *Player;
    }
    // Empties the book as it reads it, so each expectation lists just the lines since the last
    // call.
    std::vector<std::string> Heard() { return std::exchange(PerWorld<Note::Book>().Lines, {}); }
    // The objects of a file are children of the player's object. The name must exist, as the
    // result isn't checked.
    SceneObject& Own(const char* name) { return *Player->Object().Child(name); }

    // Members are destroyed from the last to the first: the world goes before the content whose
    // path it was given.
    SmallContent Content;
    std::unique_ptr<World> Now;
    Ref<TimelinePlayer> Player;
    int Ends = 0;
};

TEST_F(TimelineTest, ClipsBeginAndEndExactlyAtTheirTimesHoweverLongAFrameIs) {
    Open(ThreeNotes).Play();
    Now->Frame(0);
    EXPECT_THAT(Heard(), ElementsAre("+A 0.00"));
    // The frame from 0 to 0.7 crosses four times. Each is reported with the playhead exactly on
    // it, in order, and at 0.5 the end of A comes before the beginning of B.
    Now->Frame(0.7f);
    EXPECT_THAT(Heard(), ElementsAre("-A 0.50", "+B 0.50", "+C 0.61", "-C 0.63"));
    EXPECT_EQ(Ends, 0);
    // 0.7 + 0.7 would be 1.4, but the playhead halts at the duration, so B ends at 1.00 and the
    // player stops once.
    Now->Frame(0.7f);
    EXPECT_THAT(Heard(), ElementsAre("-B 1.00"));
    EXPECT_EQ(Ends, 1);
    EXPECT_FALSE(Player->Playing());
    Player->Play();  // from the start again
    Now->Frame(0);
    EXPECT_THAT(Heard(), ElementsAre("+A 0.00"));
}

TEST_F(TimelineTest, AClipThatSendsThePlayheadBackGoesRoundWithoutLosingTime) {
    TimelinePlayer& player = Open(ThreeNotes);
    int rounds = 3;
    // Sends the playhead back at the first two ends of A; at the third, rounds reaches 0 and the
    // timeline runs on.
    PerWorld<Note::Book>().Answer = [&](TimelinePlayer& timeline, const std::string& line) {
        if (line == "-A" && --rounds > 0) timeline.SetTime(0);
    };
    player.Play();
    Now->Frame(0);
    Heard();
    // Two rounds use up 0.5 each, and the 0.25 left over is played after the second jump. If a
    // jump swallowed the rest of the frame, the playhead would stand at 0.
    Now->Frame(1.25f);
    EXPECT_THAT(Heard(), ElementsAre("-A 0.50", "+A 0.00", "-A 0.50", "+A 0.00"));
    EXPECT_NEAR(player.Time(), 0.25, 1e-6);
    rounds = 1;
    // From 0.25 to 0.55. With rounds at 1 the next end of A no longer jumps, so B begins.
    Now->Frame(0.3f);
    EXPECT_THAT(Heard(), ElementsAre("-A 0.50", "+B 0.50"));

    // A timeline that jumps back without end within one frame doesn't block the game.
    PerWorld<Note::Book>().Answer = [&](TimelinePlayer& timeline, const std::string&) { timeline.SetTime(0.5); };
    // Nothing is expected afterwards: the test passes by coming back from this frame.
    Now->Frame(0.5f);
}

TEST_F(TimelineTest, PausingAndStoppingEndTheClips) {
    TimelinePlayer& player = Open(ThreeNotes);
    player.Play();
    Now->Frame(0);
    Now->Frame(0.2f);
    // A pause ends the running clip where the playhead is. The frame after it adds no time, which
    // is why A begins again at 0.20 below.
    player.Pause();
    Now->Frame(0.2f);
    EXPECT_THAT(Heard(), ElementsAre("+A 0.00", "-A 0.20"));
    player.Play();
    Now->Frame(0.1f);
    EXPECT_THAT(Heard(), ElementsAre("+A 0.20"));
    // Ends the clip at once, without waiting for a frame.
    player.Stop();
    EXPECT_THAT(Heard(), ElementsAre("-A 0.30"));
    EXPECT_EQ(Ends, 1);
    player.Stop();
    EXPECT_EQ(Ends, 1) << "it had stopped already";

    player.Play();
    Now->Frame(0);
    // Switching the object off stops the player just as Stop does, and a Play while it is off has
    // no effect.
    player.Object().SetActive(false);  // listeners to the end are called, too
    EXPECT_EQ(Ends, 2);
    player.Play();
    EXPECT_FALSE(player.Playing());
}

TEST_F(TimelineTest, AFileBringsObjectsThatItsTracksMove) {
    Open(R"({"duration": 2, "objects": [{"name": "Stone", "position": [1, 0, 0], "rotation": [0, 90, 0]},
                                        {"name": "Flame", "active": false}],
             "outputs": [
               {"stream": "Stone", "kind": "Animation", "clips": [{"kind": "Motion", "Start": 0, "Duration": 1, "Clip":
                 {"move": [[0, 0, 0, 2], [1, 2, 2, 0]], "tracks": [{"path": ".", "property": "localScale.y", "keys": [[0, 1], [1, 3]]}]}}]},
               {"stream": "Flame", "clips": [{"kind": "Appearance", "Start": 0.5, "Duration": 1}]},
               {"stream": "All", "clips": [{"kind": "Motion", "Start": 0, "Duration": 2, "Clip": {"tracks": [
                 {"path": "Flame", "property": "localPosition.y", "keys": [[0, 0, 0, 1], [2, 2, 1, 0]]}]}}]}]})",
         {0, 0, 10})
        .Play();
    Now->Frame(0);
    // The motion covers 2 units in 1 second at an even pace, so 0.25 seconds make 0.5. Turned by
    // 90 degrees, the stone goes along x from 1 to 1.5; the 10 in z comes from the position given
    // to Open.
    Now->Frame(0.25f);
    EXPECT_EQ(Own("Stone").GetTransform().Position(), (Vector3{1.5f, 0, 10})) << "along its own forward";
    EXPECT_FALSE(Own("Flame").Active());
    // At 0.75 the flame's appearance, from 0.5 to 1.5, has begun. Its height comes from another
    // track, whose path leads to it by name.
    Now->Frame(0.5f);
    EXPECT_TRUE(Own("Flame").Active());
    EXPECT_EQ(Own("Flame").GetTransform().LocalPosition(), (Vector3{0, 0.75f, 0}));
    // At 1.55 both the motion and the appearance are over. The stone keeps the last values, 1 + 2
    // = 3, though no frame fell exactly on 1; the flame is hidden again.
    Now->Frame(0.8f);  // past the end of the clip: the object has arrived
    EXPECT_EQ(Own("Stone").GetTransform().Position(), (Vector3{3, 0, 10}));
    EXPECT_NEAR(Own("Stone").GetTransform().LocalScale().y, 3, 1e-5f);
    EXPECT_FALSE(Own("Flame").Active());
}

TEST_F(TimelineTest, AMachineStandsStillWhileATrackMovesItsFigure) {
    // The machine holds x at 5 and the track holds it at 9, so the value tells which of them wrote
    // last. Turn loops, so its time would go on if the machine were running.
    Content.Add("Machine", "state machine",
                R"({"layers": [{"entry": "Turn", "states": {"Turn": {"loop": true, "tracks": [
        {"path": ".", "property": "localPosition.x", "keys": [[0, 5], [1, 5]]}]}}}]})");
    Open(
        R"({"duration": 0.5, "objects": [{"name": "Figure", "components": [{"kind": "Animator", "Machine": "Machine"}]}],
             "outputs": [{"stream": "Figure", "kind": "Animation", "clips": [{"kind": "Motion", "Start": 0, "Duration": 0.5,
                "Clip": {"tracks": [{"path": ".", "property": "localPosition.x", "keys": [[0, 9], [0.5, 9]]}]}}]}]})");
    const Transform& figure = Own("Figure").GetTransform();
    EXPECT_EQ(figure.LocalPosition().x, 5);
    Player->Play();
    Now->Run(0.3f);
    EXPECT_EQ(figure.LocalPosition().x, 9);
    const float stood = Own("Figure").Get<Animator>()->State().NormalizedTime;
    Now->Run(0.1f);
    EXPECT_EQ(Own("Figure").Get<Animator>()->State().NormalizedTime, stood);
    // At about 0.6 the timeline of 0.5 is over and the machine has its figure back.
    Now->Run(0.2f);
    EXPECT_EQ(figure.LocalPosition().x, 5);
}

TEST_F(TimelineTest, AShotLeadsTheCameraAndGivesItBack) {
    TimelinePlayer& player = Open(
        R"({"duration": 1, "objects": [{"name": "Eye", "position": [0, 3, 0]}, {"name": "Stone", "position": [5, 3, 0]}],
        "outputs": [{"stream": "*Camera", "kind": "CameraRig", "clips": [
            {"kind": "CameraShot", "Start": 0, "Duration": 1, "From": "Eye", "LookAt": "Stone", "FieldOfView": 50, "Glide": 0.4}]}]})");
    SceneObject& object = CreateObject("PlayerCamera");
    Camera& camera = object.Add<Camera>();
    camera.FieldOfView = 24;
    object.GetTransform().SetPosition({0, 1, 0});
    // The camera isn't among the file's objects, so the test gives the track its target by hand
    // before playing.
    player.Outputs()[0].Target = &object.Add<CameraBrain>();
    player.Play();
    Now->Frame(0);
    EXPECT_EQ(object.GetTransform().Position(), (Vector3{0, 1, 0}));
    // Half of the glide of 0.4: the height is halfway from 1 to 3, and the field of view halfway
    // from 24 to 50, which is 37.
    Now->Frame(0.2f);
    EXPECT_EQ(object.GetTransform().Position(), (Vector3{0, 2, 0}));
    EXPECT_NEAR(camera.ShownFieldOfView(), 37, 0.01f);
    // At 0.5 the glide is over: the camera stands at Eye and looks along x towards Stone.
    Now->Frame(0.3f);
    EXPECT_EQ(object.GetTransform().Position(), (Vector3{0, 3, 0}));
    EXPECT_EQ(object.GetTransform().Forward(), (Vector3{1, 0, 0}));
    // This frame leads from 0.5 past the end at 1. The shot still holds in it, and the camera's
    // own 24 returns a frame later.
    Now->Frame(0.6f);
    EXPECT_EQ(camera.ShownFieldOfView(), 50) << "the frame in which it ends belongs to it";
    Now->Frame();
    EXPECT_EQ(camera.ShownFieldOfView(), 24);
}

TEST_F(TimelineTest, ATrackWithoutItsObjectIsReportedAndTheRestPlays) {
    Open(R"({"duration": 1, "outputs": [
        {"stream": "Nobody", "kind": "Animation", "clips": [{"kind": "Motion", "Start": 0, "Duration": 1, "Height": [[0, 1]]}]},
        {"stream": "", "clips": [{"kind": "Note", "DisplayName": "A", "Start": 0, "Duration": 1}]}]})")
        .Play();
    Now->Frame(0);
    EXPECT_THAT(Heard(), ElementsAre("+A 0.00"));
    // The message names the file, the place in it and the track, while the second track has played
    // undisturbed.
    EXPECT_THAT(Now->Lines(), testing::Contains(testing::HasSubstr("Film: /outputs/0/stream: the track \"Nobody\"")));
}

TEST_F(TimelineTest, AClipWithoutADurationIsRefusedWithItsPlace) {
    Content.Add("Film", "timeline",
                R"({"duration": 1, "outputs": [{"stream": "", "clips": [{"kind": "Note", "Start": 0}]}]})");
    // Done without Open, because there is no player here to return.
    Now = std::make_unique<World>(Content.Path(), std::vector<World::Setup>{&AddNotes});
    const auto request = Assets::Instantiate("Film");
    Now->Frames(2);
    EXPECT_EQ(request.Result(), nullptr);
    EXPECT_THAT(Now->Lines(), testing::Contains(testing::HasSubstr("Film: /outputs/0/clips/0")));
}

}  // namespace
}  // namespace Ashvane::Engine
