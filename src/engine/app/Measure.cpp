#include "engine/app/Measure.h"

#include <time.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <fstream>
#include <iostream>
#include <sstream>
#include <string>
#include <vector>

#include <fmt/format.h>

#include "engine/app/Loop.h"
#include "engine/app/OffscreenDevices.h"
#include "engine/base/PerWorld.h"
#include "engine/input/Input.h"
#include "engine/loop/Clocks.h"

namespace Ashvane::Engine {

namespace {

// Seconds since the process was created, including the dynamic linker's work.
double SecondsSinceStart() {
    std::ifstream status("/proc/self/stat");
    std::string line;
    std::getline(status, line);
    std::istringstream fields(line.substr(line.rfind(')') + 1));
    std::string field;
    for (int i = 3; i <= 22; i++) fields >> field;  // field 22: start of the process, in ticks since boot
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9 - std::stod(field) / double(sysconf(_SC_CLK_TCK));
}

// What this thread has worked, without the time that it waited for others.
double ThreadMilliseconds() {
    timespec worked{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &worked);
    return double(worked.tv_sec) * 1e3 + double(worked.tv_nsec) * 1e-6;
}

int PeakMegabytes() {
    std::ifstream status("/proc/self/status");
    for (std::string line; std::getline(status, line);) {
        if (line.starts_with("VmHWM:")) return std::stoi(line.substr(6)) / 1024;
    }
    return 0;
}

}  // namespace

void MeasureFrames(OffscreenDevices& studio, int count) {
    using Clock = std::chrono::steady_clock;
    Loop& loop = PerWorld<Loop>();
    loop.Use(&studio);
    while (!loop.Ending() && studio.LastLoad().Draws == 0) loop.Frame(PerWorld<Clocks>().TargetDelta());
    std::cout << fmt::format("first picture after {:.2f} s\n", SecondsSinceStart());

    constexpr int Warmup = 2;  // the first frames upload the scene
    std::vector<double> took;  // milliseconds of each frame
    double slowest = 0;        // the most that a frame cost the main thread, in milliseconds
    int slowestFrame = 0;
    for (int frame = 0; frame < count && !loop.Ending(); frame++) {
        const Clock::time_point begin = Clock::now();
        const double worked = ThreadMilliseconds();
        loop.Frame(PerWorld<Clocks>().TargetDelta());
        took.push_back(std::chrono::duration<double, std::milli>(Clock::now() - begin).count());
        const double cost = ThreadMilliseconds() - worked;
        if (frame >= Warmup && cost > slowest) slowest = cost, slowestFrame = frame;
    }
    loop.Use(nullptr);
    if (took.empty()) return;
    std::ranges::sort(took);
    const auto [draws, vertices] = studio.LastLoad();
    std::cout << fmt::format(
        "{} frames of {} x {}: median {:.1f} ms, 99th percentile {:.1f} ms; {} draw calls, {} vertices; {} MB\n",
        took.size(), Screen::Width(), Screen::Height(), took[took.size() / 2], took[took.size() * 99 / 100], draws,
        vertices, PeakMegabytes());
    std::cout << fmt::format("most work of the main thread in a frame: {:.1f} ms, in frame {}\n", slowest,
                             slowestFrame);
}

}  // namespace Ashvane::Engine
