/*
 * Checks calls to the platform's native side without having one. With no bridge in use, questions
 * yield null; with a RecordingBridge in use, each question is noted and the test's Answer function
 * replies. Both tests reach the bridge through NativeBridge::Current(), so a WorldState has to
 * exist first.
 */
#include <gtest/gtest.h>

#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/device/RecordingBridge.h"

namespace Ashvane::Engine {

namespace {

TEST(NativeBridge, LeadsNowhereUntilOneIsUsed) {
    const WorldState world;
    EXPECT_EQ(NativeBridge::Current().CallStatic("app.Bridge", "copy", {"text"}), NativeValue(nullptr));
    EXPECT_EQ(NativeBridge::Current().StaticField("app.Player", "activity"), NativeValue(nullptr));
    EXPECT_EQ(RunningActivity(), nullptr);
}

TEST(RecordingBridge, RecordsQuestionsAndGivesScriptedAnswers) {
    const WorldState world;
    RecordingBridge recording;
    NativeBridge::Use(recording);
    const auto activity = std::make_shared<NativeObject>();
    // The reply depends on the name asked for; other names get the number of arguments, so
    // "notify" with an id and 3 gives 2.
    recording.Answer = [&](const RecordingBridge::Question& question) -> NativeValue {
        if (question.Name == "fail") throw Error("over there");
        if (question.Name == "activity") return activity;
        return int(question.Arguments.size());
    };
    NativeBridge& bridge = NativeBridge::Current();
    EXPECT_EQ(bridge.StaticField("app.Player", "activity"), NativeValue(activity));
    EXPECT_EQ(bridge.Call(*activity, "notify", {std::string("id"), 3}), NativeValue(2));
    EXPECT_THROW(bridge.CallStatic("app.Bridge", "fail", {}), Error);
    // The question whose answer threw is recorded too, as the third.
    ASSERT_EQ(recording.Asked.size(), 3u);
    EXPECT_EQ(recording.Asked[1].Object, activity.get());
    EXPECT_EQ(recording.Asked[1].Arguments[1], NativeValue(3));
    EXPECT_EQ(recording.Asked[2].Class, "app.Bridge");
}

}  // namespace

}  // namespace Ashvane::Engine
