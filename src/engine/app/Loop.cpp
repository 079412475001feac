#include "engine/app/Loop.h"

#include <algorithm>
#include <chrono>
#include <thread>
#include <utility>

#include "engine/animation/Animation.h"
#include "engine/animation/Tween.h"
#include "engine/app/EndSignals.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/SceneChanges.h"
#include "engine/audio/Audio.h"
#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/cameras/Cameras.h"
#include "engine/input/InputState.h"
#include "engine/loop/BackgroundWork.h"
#include "engine/loop/Clocks.h"
#include "engine/loop/MainThread.h"
#include "engine/loop/Routines.h"
#include "engine/loop/Time.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/render/RenderWorld.h"
#include "engine/scene/Callbacks.h"
#include "engine/scene/Destruction.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Passes.h"
#include "engine/timeline/Timelines.h"
#include "engine/ui/Interface.h"
#include "engine/ui/PointerEvents.h"
#include "engine/video/Videos.h"

namespace Ashvane::Engine {

void Loop::Frame(float unscaledSeconds) {
    if (const int signal = EndSignals::Received()) Quit(128 + signal);  // the exit code that shells expect
    if (std::exchange(m_StandsStill, MustStandStill()) && m_StandsStill) return StandStill(unscaledSeconds);
    Passes& passes = PerWorld<Passes>();
    Routines& routines = PerWorld<Routines>();
    Clocks& clocks = PerWorld<Clocks>();

    if (!m_OnRealClock) PerWorld<BackgroundWork>().Finish();
    clocks.Advance(unscaledSeconds);

    ReadInput();

    MainThread::RunPosted();  // the completions step: assets, network, outside services, posted calls

    passes.RunStarts();  // OnStart comes before a component's first OnFixed
    for (int due = clocks.DueSteps(); due > 0; due--) FixedStep();

    passes.RunStarts();
    passes.RunFrame();
    Tweens::Step();

    PerWorld<SceneChanges>().RunReady();

    routines.AfterFrame();

    Navigation::MoveAgents();
    Timelines::Step();
    Animation::Step();  // after everything that sets animations, before the late callbacks, which read poses

    passes.RunLate();

    Cameras::Step();  // after all movement
    PerWorld<RenderWorld>().Advance(Time::Delta());
    Videos::Step();
    PerWorld<Audio>().Step();
    PerWorld<Interface>().Arrange();
    if constexpr (ASHVANE_CONSOLE) passes.RunGui();
    if (m_Devices != nullptr) m_Devices->Draw();

    routines.AtEndOfFrame();

    PerWorld<Destruction>().RunMarked();
}

void Loop::ReadInput() {
    if (m_Devices != nullptr) m_Devices->ReadInput();
    m_Script.Report(m_FrameNumber++, PerWorld<InputState>());
    PerWorld<InputState>().Advance();
    TellFocus();
    PerWorld<PointerEvents>().Step();
}

void Loop::Use(Devices* devices) {
    m_Devices = devices;
    PerWorld<AssetStore>().IsWatched = devices != nullptr;
}

// Ignores touches for a moment afterwards: the second tap of a double tap on the cover would hit the game below it.
void Loop::CoverWith(Cover* cover) {
    constexpr float DoubleTap = 0.4f;  // seconds
    PerWorld<PointerEvents>().Rest(cover == nullptr ? DoubleTap : 0);
    m_Cover = cover;
    PerWorld<InputState>().Focus(cover == nullptr);
}

void Loop::StandStill(float seconds) {
    constexpr float PictureTime = 0.25f;  // seconds
    ReadInput();
    m_PictureAge += seconds;
    if (m_Cover != nullptr) {  // a touch may have removed the cover
        Guard::Run([&] { m_Cover->Step(seconds); });
    } else if (m_PictureAge < PictureTime) {
        return;  // without a cover nothing moves; a picture is only needed when the window was resized
    }
    m_PictureAge = 0;
    PerWorld<Interface>().Arrange();
    if (m_Devices != nullptr) m_Devices->Draw();
}

void Loop::FixedStep() {
    PerWorld<Clocks>().BeginStep();
    PerWorld<Passes>().RunFixed();
    Physics::ReportTriggers();
    PerWorld<Routines>().AfterFixedStep();
    PerWorld<Clocks>().EndStep();
}

void Loop::TellFocus() {
    const InputState& input = PerWorld<InputState>();
    if (input.FocusChanged()) {
        ForEachComponent([&](Component& component) { Callbacks::Focus(component, input.Focused()); });
    }
    if (input.PauseChanged()) {
        ForEachComponent([&](Component& component) { Callbacks::Pause(component, input.Paused()); });
    }
}

void Loop::Quit(int exitCode) {
    m_Quit = true;
    if (m_ExitCode == 0) m_ExitCode = exitCode;  // keeps the code of the first failure
}

void Loop::Fail(const std::string& why) {
    Log::Write(LogLevel::Error, why);
    if (m_Trouble.empty()) m_Trouble = why;
    Quit(1);
}

void Loop::Run(std::optional<int> frames) {
    using Clock = std::chrono::steady_clock;
    constexpr float LongestFrame = 1.0f / 3;
    m_OnRealClock = true;
    Clock::time_point last = Clock::now();
    for (int frame = 0; !m_Quit && (!frames || frame < *frames); frame++) {
        const auto next = last + std::chrono::duration_cast<Clock::duration>(
                                     std::chrono::duration<float>(PerWorld<Clocks>().TargetDelta()));
        std::this_thread::sleep_until(next);
        const Clock::time_point now = Clock::now();
        Frame(std::min(std::chrono::duration<float>(now - last).count(), LongestFrame));
        last = now;
    }
    m_OnRealClock = false;
}

}  // namespace Ashvane::Engine
