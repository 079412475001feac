#include <fmt/format.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>

#include "KitWorld.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/device/DeviceHelper.h"
#include "kit/runtime/helpers/TimeSpanExtensions.h"
#include "kit/runtime/helpers/TimeUtils.h"

namespace Halvexkit {

namespace {

// A time zone two hours ahead of UTC in summer and one in winter, also in 1970.
class Zone : public Engine::WallClock {
public:
    explicit Zone(std::int64_t utc) : Utc(utc) { Use(*this); }
    std::int64_t UtcMilliseconds() override { return Utc; }
    std::int64_t MonotonicMilliseconds() override { return 0; }
    int OffsetMinutes(std::int64_t utc) override { return utc < 100'000'000'000 ? 60 : 120; }
    std::string ZoneName() override { return "CEST"; }

    std::int64_t Utc;
};

TEST(Time, SecondsAreRoundedHalvesToTheEvenOne) {
    const KitWorld world;
    Zone zone(0);
    const auto expect = [&](std::int64_t milliseconds, std::int64_t seconds) {
        zone.Utc = milliseconds;
        EXPECT_EQ(Utils::TotalSeconds(), seconds) << milliseconds;
        EXPECT_EQ(Utils::TotalMilliseconds(), milliseconds);
    };
    expect(1'600'000'000'499, 1'600'000'000);
    expect(1'600'000'000'500, 1'600'000'000);
    expect(1'600'000'001'500, 1'600'000'002);
    expect(1'600'000'001'501, 1'600'000'002);
}

TEST(Time, StampsCountInTheLocalZone) {
    const KitWorld world;
    const Zone zone(1'600'000'000'123);
    constexpr std::int64_t hour = 3'600'000;
    EXPECT_EQ(Utils::GetTimeStamp(), zone.Utc + hour);
    EXPECT_EQ(Utils::GetTimeStamp(Utils::LocalNow()), zone.Utc + hour);
    EXPECT_EQ(Utils::GetTimeStamp(Utils::Now()), zone.Utc);
    EXPECT_EQ(Utils::GetTimeStampSeconds(), 1'600'003'600);
    EXPECT_EQ(Utils::GetTimeStampDateString(0, "yyyy-MM-dd'T'HH:mm:ss.fff"), "1970-01-01'T'02:00:00.000");
    EXPECT_EQ(DebugUtil::GetLogString("a {0}", 7), "14:26:40.123 a 7");
    EXPECT_FALSE(Utils::GetDateString().empty());
}

TEST(Time, AZoneHasTheSameNameInSummer) {
    const Engine::WorldState world;
    // Summer began some 100 days ago in this zone, and goes on for as long.
    const std::int64_t day = Engine::WallClock::Current().UtcMilliseconds() / 86'400'000 % 365;
    setenv("TZ", fmt::format("STD0SUM,{},{}", (day + 265) % 365, (day + 100) % 365).c_str(), 1);
    tzset();
    EXPECT_EQ(DeviceHelper::GetTimezone(), "STD");
    unsetenv("TZ");
    tzset();
}

TEST(Time, CountsToAndFromMoments) {
    const KitWorld world;  // 2020-09-13 12:26:40
    EXPECT_EQ(Utils::Countdown(1'600'000'010), 10);
    EXPECT_EQ(Utils::Countdown(Utils::ParseTimeFromNow(1.5)), 1.5);
    EXPECT_EQ(Utils::PastTime(Utils::ParseTimeMilliSecond(1'599'999'999'500)), 0.5);
    EXPECT_EQ(Utils::GetTomorrowTimestamp(), 1'600'041'600);
    EXPECT_EQ(Utils::GetDayInterval(86400, 86399), 1);
    EXPECT_TRUE(Utils::IsSameDay(0, 86399));
}

TEST(Time, PlaceholdersShowTheRestOfTheLargerOnes) {
    const auto expect = [](const char* format, std::int64_t seconds, const char* text) {
        EXPECT_EQ(Utils::GetTimeString(format, seconds), text) << format;
    };
    expect("%hh:%mm:%ss", 3725, "01:02:05");
    expect("%dd %hh", 90000, "01 01");
    expect("%d days, %h:%mm", 10 * 86400 + 7200, "10 days, 2:00");
    expect("%hh:%mm", 90000, "25:00");
    expect("%ss", 75, "75");
    expect("%mm %ss %ms", 75, "01 15 0");
}

TEST(Time, HugeNumbersStayHuge) {
    const KitWorld world;
    constexpr std::int64_t most = std::numeric_limits<std::int64_t>::max();
    EXPECT_GT(Utils::Countdown(most), 9e18);
    EXPECT_EQ(Utils::ParseTimeFromNow(1e300), Utils::ParseTime(most));
    EXPECT_EQ(Utils::GetTimeString("%mm %ms", most), "153722867280912930 9223372036854775807000");
    EXPECT_EQ(Utils::GetTimeStampDateString(most, "yyyy-MM-dd"), "9999-12-31");
    EXPECT_EQ(TimeSpanExtensions::GetDateTimeString(most), "9999/12/31 23:59:59");
    EXPECT_FALSE(Utils::IsSameDay(0, most));
}

TEST(Time, SpansAsTexts) {
    using namespace TimeSpanExtensions;
    EXPECT_EQ(GetTimeStringByHourMinSec(2 * 86400 + 3909), "49:05:09");
    EXPECT_EQ(GetTimeStringByHourMinSec(-5), "00:00:00");
    EXPECT_EQ(GetTimeStringBy_DHMS(2 * 86400 + 3909), "2D:01:05:09");
    EXPECT_EQ(GetDateTimeString(1'600'000'000), "2020/9/13 12:26:40");
}

}  // namespace

}  // namespace Halvexkit
