#pragma once

#include <cstdint>
#include <string>

namespace Ashvane::Engine {

// The real time of day. Tests replace it.
class WallClock {
public:
    virtual ~WallClock() = default;
    virtual std::int64_t UtcMilliseconds() = 0;
    virtual std::int64_t MonotonicMilliseconds() = 0;
    virtual int OffsetMinutes(std::int64_t utcMilliseconds) = 0;  // offset of the local time zone at that moment
    virtual std::string ZoneName() = 0;                           // the same all year: "CET" also in summer

    static WallClock& Current();            // this world's clock; the machine's unless Use replaced it
    static void Use(WallClock& wallClock);  // the clock must outlive its use
};

}  // namespace Ashvane::Engine
