#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/base/Ref.h"
#include "kit/protocol/Fwd.h"
#include "kit/runtime/Fwd.h"

namespace Ashvane::Engine {

enum class Network;

}  // namespace Ashvane::Engine

namespace Halvexkit {

// Keeps the device id with the player's profile, so that it survives a new installation.
class IDeviceIdKeeper {
public:
    virtual ~IDeviceIdKeeper() = default;
    virtual std::optional<std::string> DeviceId() const = 0;  // none while there is no profile
    virtual void SetDeviceId(const std::string& id) = 0;
};

// What the kit's requests and analytics tell about the device and the app. The texts are read once.
class DeviceHelper {
public:
    enum class NetworkStatus { Unknown, NoNetwork, Cellular, Wifi };

    // The device id of the profile. A profile without one takes over the device's own.
    static std::string GetDeviceId();
    static void UseKeeper(Engine::Ref<IDeviceIdKeeper> keeper);

    static const std::string& GetAppVersion();
    static std::int64_t GetTotalMemory();  // megabytes
    static const std::string& GetDeviceModel();
    static const std::string& GetCPU();
    static const std::string& GetResolution();
    static const std::string& GetOSName();
    static const std::string& GetOSVersion() { return GetOSName(); }  // the same text says both
    static int MainOSVersion();  // on Android the API level; 0 when the text names none
    static int SecondaryOSVersion();
    static void SetMainOSVersion(int version);
    static void SetSecondaryOSVersion(int version);
    static const std::string& GetLanguage();
    static const std::string& GetRegion() { return GetLanguage(); }
    static const std::string& GetCountry() { return GetLanguage(); }
    static const std::string& GetDeviceType();
    static std::string GetTimezone();
    static float GetScreenWHRate();  // width by height
    static bool IsWideScreenDevice();

    static Network::API::Protocol::Platform GetPlatform();
    static std::string GetPlatformString();
    static std::string GetUserAgent();  // "Ashvane/Google/1.2"

    static NetworkStatus GetNetworkStatus();            // as the transport last saw it
    static void SetReachability(Engine::Network seen);  // by the transport

    static std::uint64_t CurrentTimeMillis();  // since 1970, in UTC

    // The phone shows the notification after that many seconds. Without a phone nothing happens; errors are logged.
    static void ScheduleLocalNotification(int id, const std::string& title, const std::string& message, int seconds);
    static void CancelNotification(int id);

    // These differ on other systems only.
    static std::string GetLocalIp() { return "0.0.0.0"; }
    static std::string GetSchemeParams() { return {}; }
    static bool IsNative() { return true; }
    static bool IsIOSOrAndroid() { return true; }
    static bool IsFullScreenIOS() { return false; }
    static bool IsFullScreenIOS_Portrait() { return false; }
};

}  // namespace Halvexkit
