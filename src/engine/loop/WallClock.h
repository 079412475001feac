#pragma once

#include <cstdint>
#include <string>

namespace Ashvane::Engine {

// The real time of day, a device: tests set it.
class WallClock {
public:
    virtual ~WallClock() = default;
    virtual std::int64_t UtcMilliseconds() = 0;
    virtual std::int64_t MonotonicMilliseconds() = 0;
    virtual int OffsetMinutes(std::int64_t utcMilliseconds) = 0;  // of the local zone, then
    virtual std::string ZoneName() = 0;

    static WallClock& Current();            // this world's; the machine's own until another is used
    static void Use(WallClock& wallClock);  // which must outlive its use
};

}  // namespace Ashvane::Engine
