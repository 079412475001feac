#include "engine/app/Program.h"

#include <malloc.h>

#include <atomic>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <optional>
#include <random>

#include "engine/app/CheckContent.h"
#include "engine/app/EndSignals.h"
#include "engine/app/Ending.h"
#include "engine/app/Film.h"
#include "engine/app/Loop.h"
#include "engine/app/Measure.h"
#include "engine/app/OffscreenDevices.h"
#include "engine/app/PlayerDevices.h"
#include "engine/app/ScreenThread.h"
#include "engine/app/Start.h"
#include "engine/app/Window.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Random.h"
#include "engine/files/Files.h"
#include "engine/input/InputState.h"
#include "engine/loop/Clocks.h"
#include "engine/loop/WallClock.h"
#include "engine/net/NoTransport.h"
#include "engine/render/Display.h"

namespace Ashvane::Engine {

namespace {

constexpr int FramesBeforeScreenshot = 30;

void SetFolders(const std::string& own, const std::string& content) {
    using Files::Folder;
    std::error_code failure;
    std::filesystem::create_directory(own + "/temporary", failure);
    Files::SetFolder(Folder::Persistent, own);
    Files::SetFolder(Folder::Temporary, own + "/temporary");
    Files::SetFolder(Folder::Content, content);
    Files::SetFolder(Folder::Streaming, ASHVANE_BUILT_CONTENT "/delivery/streaming");
    Files::SetFolder(Folder::Resources, content + "/resources");
    Files::SetFolder(Folder::MadeResources, ASHVANE_BUILT_CONTENT "/resources");
}

bool HasWindow(const Options& options) {
    return !options.Headless && !options.Measure && options.Screenshot.empty() && options.Film.empty();
}

bool HasPlayer(const Options& options) { return HasWindow(options) && !options.PlaysItself && options.Input.empty(); }

// Each start by a player gives another run. All others can be repeated: they keep the world's fixed seed.
std::optional<SeededRandom> OwnDraws(const Options& options) {
    if (options.Seed) return SeededRandom(*options.Seed);
    if (HasPlayer(options)) return SeededRandom(std::random_device()());
    return {};
}

// Without a window, frames run faster than real time. This clock advances with the frames, so that events at a time of
// day come in the same frame of every run.
class FrameClock : public WallClock {
public:
    void Pass(float seconds) { m_Passed = m_Passed + double(seconds) * 1000; }

    std::int64_t UtcMilliseconds() override { return m_Start + std::llround(m_Passed); }
    std::int64_t MonotonicMilliseconds() override { return std::llround(m_Passed); }
    int OffsetMinutes(std::int64_t utcMilliseconds) override { return m_Machine.OffsetMinutes(utcMilliseconds); }
    std::string ZoneName() override { return m_Machine.ZoneName(); }

private:
    WallClock& m_Machine = Current();
    const std::int64_t m_Start = m_Machine.UtcMilliseconds();
    std::atomic<double> m_Passed = 0;  // milliseconds; atomic, since other threads read clocks too
};

// Frames are as long as a player's: some movement depends on their length.
void RunFrame() {
    const float seconds = PerWorld<Clocks>().TargetDelta();
    PerWorld<FrameClock>().Pass(seconds);
    PerWorld<Loop>().Frame(seconds);
}

void RunWithoutWindow(std::optional<int> frames) {
    const Loop& loop = PerWorld<Loop>();
    for (int frame = 0; !loop.Ending() && (!frames || frame < *frames); frame++) RunFrame();
}

// Draws the wanted frames when a window would draw them. What the end of a frame changes is first seen in the next one.
class FilmCamera : public Devices {
public:
    std::optional<int> Frame;  // the number of the next picture; none: the frame isn't wanted
    Film Taken;

    void Draw() override {
        if (Frame) Taken.Add(*Frame, m_Studio.Capture());
    }

private:
    OffscreenDevices m_Studio;
};

Pixels FilmFrames(int first, int last, int step) {
    Loop& loop = PerWorld<Loop>();
    FilmCamera camera;
    loop.Use(&camera);
    for (int frame = 0; !loop.Ending() && frame <= last; frame++) {
        const bool isWanted = frame >= first && (frame - first) % step == 0;
        camera.Frame = isWanted ? std::optional(frame) : std::nullopt;
        RunFrame();
    }
    loop.Use(nullptr);
    return camera.Taken.Sheet();
}

// False when the script has a mistake, which is logged.
bool ReadInput(const std::string& path) {
    InputScript script;
    const std::optional<std::string> text = Files::Read(path);
    const std::string mistake = text ? script.Read(*text) : "there is no such file";
    if (!mistake.empty()) Log::Write(LogLevel::Error, path + ": " + mistake);
    PerWorld<Loop>().PlayInput(std::move(script));
    return mistake.empty();
}

// Runs all frames of the game, with the devices that the options ask for.
void RunFrames(const Options& options) {
    Loop& loop = PerWorld<Loop>();
    if (options.Measure) {
        OffscreenDevices studio;
        MeasureFrames(studio, *options.Measure);
    } else if (!options.Screenshot.empty()) {
        RunWithoutWindow(options.Frames.value_or(FramesBeforeScreenshot));
        if (!SavePicture(options.Screenshot, OffscreenDevices().Capture())) loop.Quit(1);
    } else if (!options.Film.empty()) {
        const int last = options.Frames.value_or(FramesBeforeScreenshot);
        const Pixels sheet = FilmFrames(options.FilmFrom, last, options.FilmStep);
        const bool isEmpty = sheet.Width() == 0;
        if (isEmpty)
            Log::Write(LogLevel::Error, fmt::format("No film: the game ended before frame {}", options.FilmFrom));
        if (isEmpty || !SavePicture(options.Film, sheet)) loop.Quit(1);
    } else if (options.Headless) {
        RunWithoutWindow(options.Frames);
    } else {
        PlayerDevices devices(options.Size, HasPlayer(options));
        loop.Use(&devices);
        loop.Run(options.Frames);
        SaveWorld();  // before anything that belongs to the screen ends
        loop.Use(nullptr);
    }
}

// The whole run, except for its end.
void Play(const Options& options, const std::vector<void (*)()>& gameFolders, const std::string& dataFolder) {
    Loop& loop = PerWorld<Loop>();
    const std::string content = options.Content.empty() ? ASHVANE_CONTENT : options.Content;
    SetFolders(dataFolder, content);
    if (options.Size) {
        PerWorld<InputState>().Width = int(options.Size->x);
        PerWorld<InputState>().Height = int(options.Size->y);
    }
    PerWorld<GraphicsWish>().Full = options.FullPicture;
    Faults faults;
    StartWorld(content, gameFolders, faults);
    AddFaultsOfBuild(faults);
    for (const std::string& text : faults.Texts) Log::Write(LogLevel::Error, text);
    if (options.CheckContent) return loop.Quit(CheckContent(faults) ? 0 : 1);
    if (!options.Input.empty() && !ReadInput(options.Input)) return loop.Quit(2);
    TraceStart(options.TraceStart);
    const std::optional<std::string> scene = SceneNamed(options.Scene);
    if (!scene || (options.Begin && !options.Begin())) return loop.Quit(2);
    OpenScenes(scene->empty() && !options.Headless ? ShownFirst() : *scene);
    RunFrames(options);
}

struct Outcome {
    int ExitCode = 0;
    std::string Trouble;  // see `Loop`
};

// Returns when everything has ended and the data folder is free for the next run.
Outcome RunWorld(const Options& options, const std::vector<void (*)()>& gameFolders) {
    std::optional<SeededRandom> draws = OwnDraws(options);
    NoTransport noNetwork;
    WorldState state;
    Ending& ending = PerWorld<Ending>();                           // made first, so that it is destroyed last
    const bool isAlone = !HasWindow(options) && !options.Network;  // with a server the real time must be used
    // A trial would otherwise change the player's profile on the server, and end the login of a game beside it.
    const bool isTrial = options.PlaysItself || options.SavesNothing;
    if (isAlone || (isTrial && !options.Network)) HttpTransport::Use(noNetwork);
    if (isAlone && !options.Measure) WallClock::Use(PerWorld<FrameClock>());
    if (draws) Random::Use(*draws);
    Loop& loop = PerWorld<Loop>();
    try {
        Play(options, gameFolders, ending.Data.emplace(options).Path());
    } catch (const Error& error) {  // its text is meant for the player
        loop.Fail(error.what());
    } catch (...) {
        loop.Fail(Describe(std::current_exception()));
    }
    loop.Use(nullptr);  // an error has ended the devices, too
    if (HasWindow(options) && Ending::IsForced()) ending.Leave();
    EndWorld();
    return {loop.ExitCode(), loop.Trouble()};
}

}  // namespace

int RunProgram(const Options& options, const std::vector<void (*)()>& gameFolders) {
    std::setvbuf(stdout, nullptr, _IOLBF, 0);  // a file has each line at once, also when the run is interrupted
    mallopt(M_ARENA_MAX, 2);  // by default each thread has an arena of its own, which keeps freed memory
    const EndSignals signals;
    const Outcome outcome = RunWorld(options, gameFolders);
    if (!outcome.Trouble.empty() && HasPlayer(options)) {  // last, because the player may let it wait
        const WorldState none;
        ScreenThread().Run([&] { TellPlayer(outcome.Trouble); });
    }
    return outcome.ExitCode;
}

}  // namespace Ashvane::Engine
