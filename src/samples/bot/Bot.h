#pragma once

#include <optional>
#include <set>
#include <string>

#include "engine/base/Maths.h"
#include "engine/input/Input.h"
#include "engine/scene/Component.h"
#include "samples/bot/Reflexes.h"

namespace Ashvane {

// Plays whole runs with keys and touches, as a person does: it closes screens, attacks the nearest monster, takes the
// rewards and leaves through an exit.
class Bot : public Engine::Component {
public:
    int Runs = 1;
    bool Dodges = false;  // dodges like an average player, and accepts being revived when there is a video for it
    bool Strong = false;  // the hero can't die, and fights end early
    bool QuitsAfterwards = false;  // ends the program after the last run, or with exit code 1 when the bot is stuck

    int RunsDone() const { return m_RunsDone; }
    // A description of the situation; empty unless the bot is stuck.
    const std::string& Stuck() const { return m_Stuck; }

protected:
    void OnFrame() override;
    void OnDestroy() override { HoldKeys({}); }

private:
    void CountRooms();
    void WatchProgress();
    bool TouchScreen();
    void Fight();
    bool Dodge();
    void GoOn();
    bool IsHeld();
    bool WalkTo(Engine::Vector3 target, float near);  // returns whether the hero has arrived
    static std::set<Engine::Key> KeysTowards(Engine::Vector3 way);
    void HoldKeys(const std::set<Engine::Key>& keys);
    void Tap(Engine::Vector2 pixel);
    bool RestsFromTap() const;

    std::set<Engine::Key> m_Held;
    std::optional<Engine::Vector2> m_Touched;
    Engine::Vector3 m_LastPlace;
    Reflexes m_Reflexes;
    float m_HeldTime = 0;                                   // seconds
    float m_Detour = 0;                                     // direction of the detour in radians
    float m_DetourEnd = 0, m_DodgeEnd = 0, m_NextKill = 0;  // game time
    float m_NextTouch = 0;                                  // unscaled time, since screens may pause the game
    bool m_ChoosesNext = false;
    int m_Room = 0, m_Rooms = 0, m_RunsDone = 0, m_Monsters = 0, m_LastCount = 0, m_Won = 0;
    float m_LastProgress = 0, m_RunBegan = 0;  // seconds of game time
    std::string m_Aim, m_Stuck;
};

}  // namespace Ashvane
