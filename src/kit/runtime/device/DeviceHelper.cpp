/*
 * Answers questions about the device, mostly from the engine's facts. Values that are computed or
 * can be replaced are kept in one `KnownDevice` record per world: its initialisers work out the
 * resolution and the system's version, and setters later replace the version, the network state or
 * the keeper of the device id. Notifications take another path, as calls to methods of the running
 * activity.
 */
#include "kit/runtime/device/DeviceHelper.h"

#include <fmt/format.h>

#include <array>
#include <charconv>
#include <exception>
#include <utility>
#include <vector>

#include "engine/base/PerWorld.h"
#include "engine/base/Text.h"
#include "engine/device/Machine.h"
#include "engine/device/NativeBridge.h"
#include "engine/input/Input.h"
#include "engine/loop/WallClock.h"
#include "kit/protocol/Messages.h"
#include "kit/protocol/schema/common.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/device/HalvexNativeBridge.h"
#include "kit/runtime/helpers/TimeUtils.h"

namespace Halvexkit {

namespace {

// "Android 10 / API-29" has version 29, "Linux 6.1.0" has 6 and 1.
std::array<int, 2> VersionIn(std::string_view system) {
    std::array<int, 2> numbers{};
    const std::string lower = Engine::Utf16::ToLower(system);
    const std::size_t level = lower.find("api-");
    // The number in "Android 10" is the release and not the API level, so without "api-" the
    // version stays 0, which means unknown.
    if (lower.starts_with("android") && level == std::string::npos) return numbers;
    // Adding 4 skips "api-" itself. Other systems are read from their first digit.
    const std::size_t start = level != std::string::npos ? level + 4 : lower.find_first_of("0123456789");
    if (start == std::string::npos) return numbers;
    std::string_view rest = std::string_view(lower).substr(start);
    // For "6.1.0" the first round reads 6 and drops the dot, and the second reads 1. For "29" no
    // dot follows, so the loop stops and the second number stays 0.
    for (int& number : numbers) {
        const auto read = std::from_chars(rest.data(), rest.data() + rest.size(), number);
        rest.remove_prefix(std::size_t(read.ptr - rest.data()));
        if (!rest.starts_with('.')) break;
        rest.remove_prefix(1);
    }
    return numbers;
}

struct KnownDevice {
    std::string Resolution =
        fmt::format("{} x {} @ {}Hz", Engine::Screen::Width(), Engine::Screen::Height(), Engine::Screen::RefreshRate());
    std::array<int, 2> Version = VersionIn(Engine::Facts().System);
    // Empty until `SetReachability` is called; until then `GetNetworkStatus` asks the engine.
    std::optional<Engine::Network> Reachability;
    // May refer to nothing, so `GetDeviceId` tests it at each call.
    Engine::Ref<IDeviceIdKeeper> Keeper;
};

KnownDevice& Known() { return Engine::PerWorld<KnownDevice>(); }

// Exceptions derived from `std::exception` end here as a warning, so a failed notification doesn't
// interrupt the game, and callers don't learn of it.
void CallActivityFunction(std::string_view method, std::vector<Engine::NativeValue> arguments) {
    try {
        const std::shared_ptr<Engine::NativeObject> activity = Engine::RunningActivity();
        if (activity != nullptr) Engine::NativeBridge::Current().Call(*activity, method, std::move(arguments));
    } catch (const std::exception& error) {
        DebugUtil::LogWarning("{0}: {1}", method, error.what());
    }
}

}  // namespace

std::string DeviceHelper::GetDeviceId() {
    IDeviceIdKeeper* const keeper = Known().Keeper.Get();
    const std::optional<std::string> kept = keeper != nullptr ? keeper->DeviceId() : std::nullopt;
    // An empty id counts as missing: the profile exists but has no id yet.
    if (kept && !kept->empty()) return *kept;
    const std::string& own = Engine::Facts().UniqueId;
    // `kept` has a value only if there is a keeper, so the pointer is valid here. Without a
    // profile the device's own id is returned but not stored, and a later call can still take the
    // id from the profile.
    if (kept) keeper->SetDeviceId(own);
    return own;
}

void DeviceHelper::UseKeeper(Engine::Ref<IDeviceIdKeeper> keeper) { Known().Keeper = keeper; }

const std::string& DeviceHelper::GetAppVersion() { return Engine::Facts().AppVersion; }
std::int64_t DeviceHelper::GetTotalMemory() { return Engine::Facts().MemoryMegabytes; }
const std::string& DeviceHelper::GetDeviceModel() { return Engine::Facts().Model; }
const std::string& DeviceHelper::GetCPU() { return Engine::Facts().Processor; }
const std::string& DeviceHelper::GetResolution() { return Known().Resolution; }
const std::string& DeviceHelper::GetOSName() { return Engine::Facts().System; }
int DeviceHelper::MainOSVersion() { return Known().Version[0]; }
int DeviceHelper::SecondaryOSVersion() { return Known().Version[1]; }
// Replaces the number in the record only; `GetOSName` still returns the system's original text.
void DeviceHelper::SetMainOSVersion(int version) { Known().Version[0] = version; }
void DeviceHelper::SetSecondaryOSVersion(int version) { Known().Version[1] = version; }
const std::string& DeviceHelper::GetLanguage() { return Engine::Facts().Language; }
const std::string& DeviceHelper::GetDeviceType() { return HalvexNativeBridge::AndroidDeviceType(); }

std::string DeviceHelper::GetTimezone() {
    const std::string zone = Engine::WallClock::Current().ZoneName();
    return zone.empty() ? "UNKNOWN" : zone;
}

// Both sides are converted first, since dividing integers would drop the fraction: 1920 by 1080
// would give 1 and not 1.78.
float DeviceHelper::GetScreenWHRate() { return float(Engine::Screen::Width()) / float(Engine::Screen::Height()); }

// True for screens that are wide in relation to their length, such as tablets: 2048 x 1536 gives
// 1.33, while 1920 x 1080 gives 1.78 and is false.
bool DeviceHelper::IsWideScreenDevice() { return GetScreenWHRate() <= 1.5f; }

Network::API::Protocol::Platform DeviceHelper::GetPlatform() { return Network::API::Protocol::PLATFORM_GOOGLE; }

// Gives "Google", which also becomes the middle part of the user agent.
std::string DeviceHelper::GetPlatformString() { return Network::API::Protocol::CodeName(GetPlatform()); }

std::string DeviceHelper::GetUserAgent() {
    return fmt::format("{}/{}/{}", Engine::Facts().ProductName, GetPlatformString(), GetAppVersion());
}

DeviceHelper::NetworkStatus DeviceHelper::GetNetworkStatus() {
    const std::optional<Engine::Network>& seen = Known().Reachability;
    // A state that was set before is preferred, which spares that reading at each call.
    switch (seen ? *seen : Engine::Reachability()) {  // `Reachability` reads files
        case Engine::Network::None:
            return NetworkStatus::NoNetwork;
        case Engine::Network::Carrier:
            return NetworkStatus::Cellular;
        case Engine::Network::Local:
            return NetworkStatus::Wifi;
    }
    // Reached only for a value that is none of the three enumerators above.
    return NetworkStatus::Unknown;
}

void DeviceHelper::SetReachability(Engine::Network seen) { Known().Reachability = seen; }

std::uint64_t DeviceHelper::CurrentTimeMillis() { return std::uint64_t(Utils::TotalMilliseconds()); }

void DeviceHelper::ScheduleLocalNotification(int id, const std::string& title, const std::string& message,
                                             int seconds) {
    // The numbers are passed as decimal texts, so 60 seconds become "60". The order of the
    // arguments must match the activity's method.
    CallActivityFunction("ScheduleLocalNotification", {std::to_string(id), title, message, std::to_string(seconds)});
}

// The id is written as in `ScheduleLocalNotification`, so both calls name a notification by the
// same text.
void DeviceHelper::CancelNotification(int id) { CallActivityFunction("CancelNotification", {std::to_string(id)}); }

}  // namespace Halvexkit
