#pragma once

#include <optional>
#include <string>

#include "engine/app/InputScript.h"
#include "engine/base/Event.h"

namespace Ashvane::Engine {

// Input and output of the frames: window, picture, sound. The headless world has none.
class Devices {
public:
    virtual ~Devices() = default;
    virtual void ReadInput() {}                      // reports keys, touches and focus to `InputState`
    virtual bool IsInFront() const { return true; }  // false: another window has the focus
    virtual void Draw() {}                           // draws the UI and the picture, plays the sound
};

// Covers the whole game, as a full-screen ad does on a phone.
class Cover {
public:
    virtual ~Cover() = default;
    virtual void Step(float seconds) = 0;  // called once a frame, with real seconds
};

// Runs this world frame by frame: `PerWorld<Loop>()`. `Frame` has the order of all steps.
class Loop {
public:
    void Use(Devices* devices);  // the devices must outlive their use; nullptr by default

    void PlayInput(InputScript script) { m_Script = std::move(script); }  // in addition to the devices' input

    // The game loses its focus and pauses from the next frame on: clocks, callbacks and sound stop, while touches still
    // reach the UI. nullptr ends this: the game continues as if no time had passed, and accepts touches again after 0.4
    // seconds. The game also pauses while the devices aren't in front.
    void CoverWith(Cover* cover);

    void Frame(float unscaledSeconds);         // one whole frame
    void Run(std::optional<int> frames = {});  // on the real clock, until Quit or for this many frames
    void Quit(int exitCode = 0);               // ends Run after this frame
    void Fail(const std::string& why);         // quits with exit code 1; the program shows the reason to the player
    bool Ending() const { return m_Quit; }
    int ExitCode() const { return m_ExitCode; }
    const std::string& Trouble() const { return m_Trouble; }  // the reason of the first failure; "" without one
    // After every `OnQuit`, before any object is destroyed: join threads here.
    Event<>& Quitting() { return m_Quitting; }

private:
    void ReadInput();
    void FixedStep();
    void TellFocus();
    bool MustStandStill() const { return m_Cover != nullptr || (m_Devices != nullptr && !m_Devices->IsInFront()); }
    void StandStill(float seconds);

    Devices* m_Devices = nullptr;
    InputScript m_Script;
    int m_FrameNumber = 0;
    Cover* m_Cover = nullptr;
    bool m_StandsStill = false;
    float m_PictureAge = 0;  // seconds since the last picture, while the game stands still
    bool m_OnRealClock = false;
    Event<> m_Quitting;
    bool m_Quit = false;
    int m_ExitCode = 0;
    std::string m_Trouble;
};

}  // namespace Ashvane::Engine
