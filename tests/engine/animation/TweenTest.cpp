/*
 * Checks the course of tweens: their easing, their end, being killed, losing their object and
 * being started again. The world moves them on frame by frame, and a counter bound as the callback
 * tells whether an end was announced.
 */
#include "engine/animation/Tween.h"

#include <gtest/gtest.h>

#include "engine/app/World.h"
#include "engine/scene/Objects.h"

using namespace Ashvane::Engine;

namespace {

struct Counter : Tracked {
    int Calls = 0;
    void Count() { Calls++; }
};

TEST(Tweens, MoveFastFirstAndEndExactlyAtTheTarget) {
    World world;
    Counter done;
    float value = 1;
    const Tween tween =
        TweenFloat([&] { return value; }, [&](float v) { value = v; }, 5, 0.2f, Bind<&Counter::Count>(done));
    value = 3;  // the start value is read when the movement begins
    world.Run(0.1f);
    // Halfway through the time, three quarters of the way are done: 1 - 0.5 * 0.5 = 0.75, so 3
    // becomes 4.5.
    EXPECT_NEAR(value, 3 + 2 * 0.75f, 1e-4f);
    world.Run(0.08f);
    EXPECT_EQ(done.Calls, 0);
    EXPECT_TRUE(tween.Running());
    world.Frame();
    EXPECT_EQ(value, 5);
    EXPECT_EQ(done.Calls, 1);
    EXPECT_FALSE(tween.Running());
}

TEST(Tweens, EndWhereTheyAreWhenKilledAndSilentlyWithTheirObject) {
    World world;
    Counter done;
    SceneObject& object = CreateObject("Card");
    Tween moving = TweenPosition(object.GetTransform(), {4, 0, 0}, 0.2f, Bind<&Counter::Count>(done));
    const Tween turning = TweenRotation(object.GetTransform(), {0, 270, 0}, 0.2f, Bind<&Counter::Count>(done));
    world.Run(0.1f);
    moving.Kill();
    world.Run(0.04f);
    // The place reached after 0.1 s, 0.75 * 4 = 3, though more time has passed since the kill.
    EXPECT_EQ(object.GetTransform().Position(), (Vector3{3, 0, 0}));
    // After 0.14 of 0.2 s, 0.91 of the way is done. That is about 82 degrees of the short 90,
    // while 0.91 of 270 would leave an angle of about 114.
    EXPECT_LT(Angle(object.GetTransform().LocalRotation(), {}), 90);  // the short way round
    Destroy(object);
    world.Run(0.2f);
    EXPECT_FALSE(turning.Running());
    EXPECT_EQ(done.Calls, 0);
}

TEST(Tweens, CanBePreparedAndUsedAgain) {
    World world;
    Transform& place = CreateObject("Bar").GetTransform();
    // The last argument keeps it from starting, so the scale stays at 1 until Restart.
    Tween grow = TweenScale(place, {1, 1, 1}, {3, 3, 3}, 0.1f, {}, false);
    world.Run(0.2f);
    EXPECT_EQ(place.LocalScale(), (Vector3{1, 1, 1}));
    for (int i = 0; i < 2; i++) {
        grow.Restart();
        world.Frame();
        // The second round begins at a scale of 3, so this also shows that Restart goes back to
        // the first value.
        EXPECT_LT(place.LocalScale().x, 2);
        world.Run(0.1f);
        EXPECT_EQ(place.LocalScale(), (Vector3{3, 3, 3}));
    }
}

}  // namespace
