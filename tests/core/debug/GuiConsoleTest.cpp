/*
 * Drives the console with simulated touches and with lines written to the log. The fixture puts a
 * console into a world, and the tests let time pass there before they read its visibility or its
 * queues.
 */
#include "core/debug/GuiConsole.h"

#include <gtest/gtest.h>

#include "engine/base/Error.h"
#include "support/GameWorld.h"

namespace Ashvane {
namespace {

using Engine::LogLevel;

class GuiConsoleTest : public testing::Test {
protected:
    // Leaves the fingers down when it returns, so that a test can go on with the same hold or end
    // it with Lift.
    void Hold(int fingers, float seconds) {
        for (int i = 0; i < fingers; i++) m_World.Touch(i, {float(i), 0});
        m_World.Run(seconds);
    }
    void Lift() {
        for (int i = 0; i < 3; i++) m_World.Lift(i);
        m_World.Frame();
    }

    GameWorld m_World;
    GuiConsole& m_Console = Engine::CreateObject("Console").Add<GuiConsole>();
};

TEST_F(GuiConsoleTest, ThreeFingersHeldLongEnoughOpenAndCloseTheConsole) {
    m_World.Run(3);
    Hold(2, 5);
    EXPECT_FALSE(m_Console.Visible());
    Lift();
    Hold(3, 1.5f);
    Lift();
    EXPECT_FALSE(m_Console.Visible());
    Hold(3, 2.1f);
    EXPECT_TRUE(m_Console.Visible());
    m_World.Run(3.5f);  // still held: after a pause of 2 s the time counts anew
    EXPECT_TRUE(m_Console.Visible());
    // The hold has lasted 6.6 s by now. With about 2 s to open, 2 s of pause and 2 s of new
    // counting the console closes near 6 s, after the check at 5.6 s.
    m_World.Run(1);
    EXPECT_FALSE(m_Console.Visible());
}

TEST_F(GuiConsoleTest, EachLevelKeepsItsLatestLines) {
    for (int i = 0; i < 150; i++) Engine::Log::Write(LogLevel::Log, std::to_string(i));
    EXPECT_EQ(m_Console.LogList(LogLevel::Log).size(), 100u);
    EXPECT_EQ(m_Console.LogList(LogLevel::Log).front(), "50");
    EXPECT_EQ(m_Console.LogList(LogLevel::Log).back(), "149");
    const auto error = std::make_exception_ptr(Engine::Error("trouble"));
    for (int i = 0; i < 60; i++) Engine::Log::Exception(error);
    const GuiConsole::Queue& errors = m_Console.LogList(LogLevel::Exception);
    EXPECT_EQ(errors.size(), 101u);  // the stack of the last error exceeds the limit of 100 lines
    // Index 99 holds the message of the last error and index 100 its stack.
    EXPECT_EQ(errors.at(99), "Error: trouble");
    EXPECT_NE(errors.back(), "Error: trouble");
    EXPECT_TRUE(m_Console.LogList(LogLevel::Warning).empty());
}

}  // namespace
}  // namespace Ashvane
