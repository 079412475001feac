#pragma once

#include <optional>
#include <string>

#include "engine/app/InputScript.h"
#include "engine/base/Event.h"

namespace Ashvane::Engine {

// What the machine gives a frame and takes from it. The headless world has none.
class Devices {
public:
    virtual ~Devices() = default;
    virtual void ReadInput() {}                       // reports keys, touches and focus to `InputState`
    virtual void Draw() {}                            // interface, picture, sound
    virtual void Tell(const std::string& trouble) {}  // to the player, who has read it when the call returns
};

// What stands before the whole game, as a page of another app does on a phone.
class Cover {
public:
    virtual ~Cover() = default;
    virtual void Step(float seconds) = 0;  // once a frame, in real time
};

// Runs this world frame by frame: `PerWorld<Loop>()`. The order of everything stands in `Frame`.
class Loop {
public:
    void Use(Devices* devices) { m_Devices = devices; }  // which outlive their use; none at first

    void PlayInput(InputScript script) { m_Script = std::move(script); }  // beside what the devices report

    // The game hears that it loses its focus. From the next frame on it stands still: no clock, no callback and no
    // sound, while touches reach what is shown. None: it goes on as if no time had passed, and touches count again
    // after a moment.
    void CoverWith(Cover* cover);

    void Frame(float unscaledSeconds);         // one whole frame
    void Run(std::optional<int> frames = {});  // on the real clock, until Quit, or for so many frames
    void Quit(int exitCode = 0);               // after this frame
    void Fail(const std::string& why);         // the same with exit code 1, and tells the player why
    bool Ending() const { return m_Quit; }
    int ExitCode() const { return m_ExitCode; }
    Event<>& Quitting() { return m_Quitting; }  // after every `OnQuit`, before any object ends: join threads here

private:
    void ReadInput();
    void FixedStep();
    void TellFocus();
    void StandStill(float seconds);

    Devices* m_Devices = nullptr;
    InputScript m_Script;
    int m_FrameNumber = 0;
    Cover* m_Cover = nullptr;
    bool m_StandsStill = false;
    bool m_OnRealClock = false;
    Event<> m_Quitting;
    bool m_Quit = false;
    int m_ExitCode = 0;
};

}  // namespace Ashvane::Engine
