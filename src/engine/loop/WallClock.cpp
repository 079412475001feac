/*
 * Reads the time and the time zone from the operating system, and keeps for each world a pointer
 * to the clock in use, which starts at the machine's own and which Use redirects without taking
 * ownership.
 */
#include "engine/loop/WallClock.h"

#include <chrono>
#include <ctime>

#include "engine/base/PerWorld.h"

namespace Ashvane::Engine {

namespace {

class MachineClock : public WallClock {
public:
    std::int64_t UtcMilliseconds() override { return Milliseconds(std::chrono::system_clock::now()); }
    std::int64_t MonotonicMilliseconds() override { return Milliseconds(std::chrono::steady_clock::now()); }
    // tm_gmtoff counts seconds east of UTC, so 3600 gives 60 and zones to the west give negative
    // minutes.
    int OffsetMinutes(std::int64_t utcMilliseconds) override { return int(Local(utcMilliseconds).tm_gmtoff / 60); }
    std::string ZoneName() override {
        constexpr std::int64_t quarter = 91 * std::int64_t(86'400'000);  // shorter than the time without summer time
        const std::int64_t now = UtcMilliseconds();
        std::tm local = Local(now);
        // Looks back 91, 182 and 273 days until summer time is off: from 15 July, April may still
        // have it, but 14 January doesn't.
        for (int back = 1; back < 4 && local.tm_isdst > 0; back++) local = Local(now - back * quarter);
        return local.tm_zone != nullptr ? local.tm_zone : "";
    }

private:
    template <class T> static std::int64_t Milliseconds(T now) {
        return std::chrono::duration_cast<std::chrono::milliseconds>(now.time_since_epoch()).count();
    }
    static std::tm Local(std::int64_t utcMilliseconds) {
        const std::time_t seconds = std::time_t(utcMilliseconds / 1000);
        std::tm local{};
        localtime_r(&seconds, &local);
        return local;
    }
};

struct ClockInUse {
    MachineClock Machine;
    // Points into this same object, so a copy would still refer to the original's Machine.
    WallClock* Current = &Machine;
};

}  // namespace

WallClock& WallClock::Current() { return *PerWorld<ClockInUse>().Current; }

void WallClock::Use(WallClock& wallClock) { PerWorld<ClockInUse>().Current = &wallClock; }

}  // namespace Ashvane::Engine
