#pragma once

#include <string>
#include <string_view>

#include "engine/base/Listener.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

enum class ScreenOrientation { Portrait, Landscape };

// Calls the phone's native code, the class `com.halvex.HalvexNativeBridge`. Without a phone, functions return an empty
// text, false or -1, and do nothing: no share, login or notification is reported as done. Exceptions of the native code
// reach the caller. Main thread only.
class HalvexNativeBridge {
public:
    // Read once. Without a phone, these are the values of this build, and the device type is empty.
    static const std::string& AndroidVersionName();
    static int AndroidVersionCode();
    static const std::string& AndroidDeviceType();
    static const std::string& GetVersionName() { return AndroidVersionName(); }
    static int GetVersionCode() { return AndroidVersionCode(); }
    static const std::string& getDeviceType() { return AndroidDeviceType(); }
    static int GetAndroidSDKVersion();
    static ScreenOrientation GetScreenOrientation();

    static std::string getDeivceId();
    static std::string getIMEI();
    static std::string getAndroidID();
    static std::string getMacAddress();

    static bool IsAppInstalled(const std::string& packageName);
    static bool IsFacebookInstalled();
    static void OpenFacebookAndroid(const std::string& facebookUrl, const std::string& pageId);
    static void OpenTwitterAndroid(const std::string& name, const std::string& pageId);
    static void OpenInstagramAndroid(const std::string& name, const std::string& pageId);
    static void ShowPrivacy(const std::string& title, const std::string& message, const std::string& linkTitle,
                            const std::string& linkUrl, const std::string& agreeTitle, const std::string& cancelTitle,
                            const std::string& receiverName);  // `receiverName`: the object that gets the answer
    static void RequestInAppUpdate();
    static bool IsUserNotificationEnabled();
    static void Copy(const std::string& text);
    static std::string Paste();

    // Sounds of the phone's own player. Their ids are independent of AudioManager's.
    static void InitSound(const std::string& path);
    static int LoadSound(const std::string& soundName);
    static int PlaySound(const std::string& soundName, bool loop);  // -1 while sound effects are off
    static void StopSound(int soundId);
    static void PauseAllSound();
    static void ResumeAllSound();
    static void ReleaseSoundPool();
    static void TestSound();

    static bool FBMessagerShare(const std::string& linkUrl, const std::string& imageUrl, const std::string& pageId,
                                const std::string& title, const std::string& subTitle, const std::string& buttonText);
    static bool isFaceBookAccessTokenActive();
    static bool isFacebookDataAccessExpired();
    static void ReauthorizeFacebookDataAccess(Engine::Listener<int> callback);  // gets 1 when access is renewed, else 0

    static void RequestAndLoadInterstitialAd();
    static bool IsInterstitialAdReady();
    static void TryShowInterstitialAd();

    // These have no effect on this system.
    static void OpenSettingIOS() {}
    static void OpenAppStoreRate(std::string_view rateUrl) {}
    static void SaveDataToKeyChain(std::string_view key, std::string_view data) {}
    static std::string GetDataFromKeyChain(std::string_view key) { return {}; }
    static bool IsNotificationPermissionOpen() { return true; }
    static void ShowRateUsViewController(std::string_view url, std::string_view title, std::string_view message,
                                         std::string_view rateButtonText, std::string_view laterButtonText,
                                         std::string_view noButtonText, std::string_view receiverName) {}
    static bool NeedTrackingAuthorization() { return false; }
    static int ATTStatus() { return -1; }
    static void RequestTrackingAuthorization(std::string_view receiverName) {}
    static bool IOSSAvailableFourteenFive() { return false; }
};

}  // namespace Halvexkit
