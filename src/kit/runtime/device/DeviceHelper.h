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

// Stores the device id in the player's profile, so that it survives a new installation.
class IDeviceIdKeeper {
public:
    virtual ~IDeviceIdKeeper() = default;
    virtual std::optional<std::string> DeviceId() const = 0;  // none while there is no profile
    virtual void SetDeviceId(const std::string& id) = 0;
};

// Facts about the device and the app, for requests and analytics. The texts are read once.
class DeviceHelper {
public:
    enum class NetworkStatus { Unknown, NoNetwork, Cellular, Wifi };

    // The device id in the profile. If the profile has none, the device's own id is stored there.
    static std::string GetDeviceId();
    static void UseKeeper(Engine::Ref<IDeviceIdKeeper> keeper);

    static const std::string& GetAppVersion();
    static std::int64_t GetTotalMemory();  // megabytes
    static const std::string& GetDeviceModel();
    static const std::string& GetCPU();
    static const std::string& GetResolution();
    static const std::string& GetOSName();
    static const std::string& GetOSVersion() { return GetOSName(); }  // one text has the name and the version
    static int MainOSVersion();                                       // on Android the API level; 0 when it is unknown
    static int SecondaryOSVersion();
    static void SetMainOSVersion(int version);
    static void SetSecondaryOSVersion(int version);
    static const std::string& GetLanguage();
    static const std::string& GetRegion() { return GetLanguage(); }
    static const std::string& GetCountry() { return GetLanguage(); }
    static const std::string& GetDeviceType();
    static std::string GetTimezone();
    static float GetScreenWHRate();  // width divided by height
    static bool IsWideScreenDevice();

    static Network::API::Protocol::Platform GetPlatform();
    static std::string GetPlatformString();
    static std::string GetUserAgent();  // "Ashvane/Google/1.2"

    static NetworkStatus GetNetworkStatus();            // the last known state
    static void SetReachability(Engine::Network seen);  // called by APIManager

    static std::uint64_t CurrentTimeMillis();  // since 1970, in UTC

    // The phone shows the notification after that many seconds. Without a phone nothing happens; errors are logged.
    static void ScheduleLocalNotification(int id, const std::string& title, const std::string& message, int seconds);
    static void CancelNotification(int id);

    // Constant on this system.
    static std::string GetLocalIp() { return "0.0.0.0"; }
    static std::string GetSchemeParams() { return {}; }
    static bool IsNative() { return true; }
    static bool IsIOSOrAndroid() { return true; }
    static bool IsFullScreenIOS() { return false; }
    static bool IsFullScreenIOS_Portrait() { return false; }
};

}  // namespace Halvexkit
